namespace DravGame;

public sealed partial class PressDownCalculator : TrajectoryCalculator;

public sealed partial class StraightAimAssistCalculator : TrajectoryCalculator;

public sealed partial class SmartLockCalculator : TrajectoryCalculator;

public sealed partial class ParabolaCalculator : TrajectoryCalculator;

public sealed partial class BlinkCalculator : TrajectoryCalculator;

public sealed partial class HorizontalDirectionCalculator : TrajectoryCalculator;

public sealed partial class HorizontalPositionCalculator : TrajectoryCalculator;

public sealed partial class HorizontalPositionPlaceCalculator : TrajectoryCalculator;
