"""How rivers shape land that rises, on a square that repeats."""
import numpy as np

WAYS = [(-1, -1), (-1, 0), (-1, 1), (0, -1), (0, 1), (1, -1), (1, 0), (1, 1)]


def _drains(height):
    """For each point the index of the neighbour that its water runs to, and the distance; itself in a hollow."""
    side = len(height)
    index = np.arange(side * side).reshape(side, side)
    steepest, to, far = np.zeros_like(height), index.copy(), np.ones_like(height)
    for dz, dx in WAYS:
        length = np.hypot(dx, dz)
        slope = (height - np.roll(height, (-dz, -dx), (0, 1))) / length
        better = slope > steepest
        steepest, far = np.where(better, slope, steepest), np.where(better, length, far)
        to = np.where(better, np.roll(index, (-dz, -dx), (0, 1)), to)
    return to.ravel(), far.ravel()


def _by_distance(to):
    """The points in groups: those without a way out, those that drain into them, and so on."""
    depth, ahead = (to != np.arange(len(to))).astype(np.int32), to
    while True:  # each look reaches twice as far
        more = depth[ahead]
        if not more.any():
            break
        depth, ahead = depth + more, ahead[ahead]
    order = np.argsort(depth, kind="stable")
    return np.split(order, np.cumsum(np.bincount(depth))[:-1])


def carve(height, rise, water, steps, digging=0.6, spread=0.45, creep=0.0):
    """Lets the land rise and its rivers dig. `rise` is how fast each point rises, in metres a step; where `water` is, nothing
    changes; `creep` rounds the crests and keeps valleys apart. Heights and distances are in points of the square."""
    ground, rise, dry = height.ravel().astype(float), rise.ravel(), ~water.ravel()
    for _ in range(steps):
        ground = ground + rise * dry
        to, far = _drains(ground.reshape(height.shape))
        to = np.where(dry, to, np.arange(len(to)))
        groups = _by_distance(to)
        area = np.ones(len(ground))
        for group in groups[:0:-1]:
            np.add.at(area, to[group], area[group])
        dug = digging * area ** spread / far
        for group in groups[1:]:
            ground[group] = (ground[group] + dug[group] * ground[to[group]]) / (1 + dug[group])
        if creep:
            field = ground.reshape(height.shape)
            around = sum(np.roll(field, way, (0, 1)) for way in WAYS) / 8
            ground = np.where(dry, ground + creep * (around.ravel() - ground), ground)
    return ground.reshape(height.shape)


def slide(height, steepest, steps):
    """Loose ground slides until no slope is steeper than this."""
    for _ in range(steps):
        change = np.zeros_like(height)
        for dz, dx in WAYS:
            over = height - np.roll(height, (-dz, -dx), (0, 1)) - steepest * np.hypot(dx, dz)
            moved = np.clip(over, 0, None) * 0.1
            change -= moved
            change += np.roll(moved, (dz, dx), (0, 1))
        height = height + change
    return height


def finer(height):
    """The same land with twice as many points each way."""
    def between(field, axis):
        a, b, c, d = (np.roll(field, i, axis) for i in (1, 0, -1, -2))
        middle = (9 * (b + c) - a - d) / 16
        return np.stack([field, middle], axis + 1).reshape([n * (2 if i == axis else 1) for i, n in enumerate(field.shape)])
    return between(between(height, 0), 1)
