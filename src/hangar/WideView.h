#pragma once

/// The field of view that shows as much to the sides as this one does on a screen of 16:9. Wider screens show more.
float WideView(float fieldOfView);
