using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>Chooses how well each computer hero of a match plays, from 0 to 3, so that players win about every second match.</summary>
static class ComputerLevels
{
    public const int Beginner = 0, Novice = 1, Equal = 2, Master = 3;

    /// <summary>Lowest <see cref="PlayerRecord.Pitch"/>, the strength of a player's opponents: that of a new player who has lost.</summary>
    public const int LowestPitch = -2;

    /// <summary>Highest <see cref="PlayerRecord.Pitch"/>, the strength of a player's opponents: that of a player who wins nearly always.</summary>
    public const int HighestPitch = 8;

    /// <summary>
    /// The <see cref="PlayerRecord.Pitch"/> from which on all opponents play at the highest level. Above it, the computer heroes on the player's side get
    /// worse.
    /// </summary>
    const int MastersPitch = 6;

    /// <summary>
    /// Returns the levels of the computer heroes, given their camps. A rising <see cref="PlayerRecord.Pitch"/> first makes the opponents better one by
    /// one, then the heroes on the player's side worse. Where players fight each other, no side has an advantage. Where all fight all, good and bad heroes
    /// are mixed, and all get better with the pitch.
    /// </summary>
    /// <param name="people">Camp and <see cref="PlayerRecord.Pitch"/> of each player.</param>
    public static int[] For(LevelMode mode, IReadOnlyCollection<(int Camp, int Pitch)> people, IReadOnlyList<int> computers)
    {
        int pitch = (int)Math.Round(people.Average(static player => player.Pitch));
        if (mode is LevelMode.IO or LevelMode.Survival)
        {
            // Computer heroes take turns at three levels, one higher for every three steps of the pitch. A new player who falls in survival is out, and meets
            // beginners there.
            int lowest = mode == LevelMode.Survival ? Beginner : Novice;
            return [.. computers.Select((_, i) => Math.Clamp(lowest - 1 + pitch / 3 + i % 3, lowest, Master))];
        }
        int[] camps = [.. people.Select(static player => player.Camp).Distinct()];
        if (camps.Length != 1) return [.. computers.Select(static _ => Equal)];

        return [.. computers.Select((camp, i) =>
        {
            int before = computers.Take(i).Count(other => other == camp);
            return camp == camps[0] ? OfFriend(pitch, before + 1) : OfOpponent(pitch, before);
        })];
    }

    static int OfFriend(int pitch, int number) => number <= -pitch ? Master : number <= pitch - MastersPitch ? Novice : Equal;

    static int OfOpponent(int pitch, int number) => Math.Clamp((pitch + number) / 3 + 1, Novice, Master);
}
