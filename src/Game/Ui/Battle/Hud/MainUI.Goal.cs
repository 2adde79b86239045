namespace DravGame;

// Points at the goal of the match: the place on the map that all sides try to hold.
public sealed partial class MainUI
{
    const int GoalPicture = 20002;

    int goalMark = DravGame.AirDropItemPanel.InvalidDropItemIndex;

    void ShowWayToGoal()
    {
        if (Engine?.MapScript is { Goal: not null } rules && AirDropItemPanel.Live() is { } marks)
            goalMark = marks.AddPreDropItem(() => rules.Goal?.vec3 ?? Vec3.Zero, GoalPicture, false, null);
    }

    /// <summary>Removes the mark that points at the goal once the player has reached a goal that does not move, and so knows the way.</summary>
    void UpdateWayToGoal(BattleEngine engine)
    {
        if (goalMark < 0 || engine.MapScript is not OccupyMode point || !point.IsInArea(engine.GetFocusedCharacter())) return;
        AirDropItemPanel!.RemovePreDropItem(goalMark);
        goalMark = DravGame.AirDropItemPanel.InvalidDropItemIndex;
    }
}
