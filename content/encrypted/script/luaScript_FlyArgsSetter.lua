-- The numbers of the player's flight that his plane decides. The rest stands in "FlyParams" and the files of the manoeuvres.

--- Runs at each start of his plane, so it sets and never adds.
function ResetFlyParams(controller)
  local plane = controller:Owner():Get("PlayerPlaneAction").PlaneProperty
  local params = controller.flyParams
  params.planeMinSpeed, params.planeSpeed, params.planeMaxSpeed = plane.MinSpeed, plane.NormalSpeed, plane.MaxSpeed
  controller.horizRollArgs:ResetArgsByAgility(controller.agility)
  controller.flipFlopArgs:ResetArgsByAgility(controller.agility)
  controller.climboutArgs:ResetArgsByAgility(controller.agility)
  return 0
end
