using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

static class ComputerNames
{
    /// <summary>Returns all names for computer heroes in random order. Callers that need more start again from the first.</summary>
    /// <param name="players">Names of human players, which the computer heroes must not get.</param>
    public static string[] Without(params IEnumerable<string> players)
    {
        string[] names = [.. StringMgr.GetAllIDs(eStringTypeEnum.AIName)
            .Select(static id => StringMgr.GetStrByID(eStringTypeEnum.AIName, id)).Except(players, StringComparer.OrdinalIgnoreCase)];
        System.Random.Shared.Shuffle(names);
        return names;
    }
}
