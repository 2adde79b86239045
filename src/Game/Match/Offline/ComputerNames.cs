using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

static class ComputerNames
{
    /// <summary>All names for computer heroes, mixed; whoever needs more begins anew.</summary>
    /// <param name="players">Their names stay theirs.</param>
    public static string[] Without(params IEnumerable<string> players)
    {
        string[] names = [.. StringMgr.GetAllIDs(eStringTypeEnum.AIName)
            .Select(static id => StringMgr.GetStrByID(eStringTypeEnum.AIName, id)).Except(players, StringComparer.OrdinalIgnoreCase)];
        System.Random.Shared.Shuffle(names);
        return names;
    }
}
