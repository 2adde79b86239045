using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Two rows of seats on the loading screen, one for each team, with a seat for each player. The template has the first seat of each row, the others are copies.
/// </summary>
public sealed class UILoadingPanel : SceneComponent
{
    public int MAX_TEAM_MEMBER_COUNT = 5;

    /// <summary>Distance from one player's seat to the next, in the units of the seats' parent.</summary>
    public float IntervalSpace = 1;

    public List<SceneObject> TeamOne = [], TeamTwo = [];

    /// <summary>Has no effect, like <see cref="lockBtn"/>. Templates may set both.</summary>
    public int countTimer = 30;
    public Button? lockBtn;

    public override void OnFirstFrame() => _ = Fill(TeamOne, 0) && Fill(TeamTwo, MAX_TEAM_MEMBER_COUNT);

    /// <param name="before">Number of seats in the rows before this one. The seats of all rows are numbered in one sequence.</param>
    bool Fill(List<SceneObject> team, int before)
    {
        if (team.Count == 0 || team[0].Live() is not { } first)
        {
            MDebug.LogError("not sign prefab.");
            return false;
        }
        for (int i = 1; i < MAX_TEAM_MEMBER_COUNT; i++)
        {
            SceneObject seat = SceneObject.Copy(first, first.Placement.Parent!);
            seat.Name = (before + i).ToString(CultureInfo.InvariantCulture);
            seat.Placement.LocalScale = Vec3.One;
            seat.Placement.LocalPosition = team[i - 1].Placement.LocalPosition + Vec3.Right * IntervalSpace;
            team.Add(seat);
        }
        return true;
    }
}
