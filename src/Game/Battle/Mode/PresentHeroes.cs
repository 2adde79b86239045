/*
 * Count tests the heroes of camps 1 and 2 with the given predicate and stores the totals, which
 * Camps and CountOf only read, so Count must run first whenever fresh numbers are needed.
 */
using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>Finds the heroes at a place for which two camps fight.</summary>
public sealed class PresentHeroes(BattleEngine engine, Predicate<Character> isThere)
{
    int camp1, camp2;

    public CampType Camps => camp1 == 0 ? (camp2 == 0 ? CampType.None : CampType.Camp2) : camp2 == 0 ? CampType.Camp1 : CampType.Both;

    public int CountOf(int camp) => camp switch { 1 => camp1, 2 => camp2, _ => 0 };

    public void Count()
    {
        camp1 = camp2 = 0;
        foreach (Character hero in engine.GetCharacters(CharacterType.Player))
        {
            if (hero.Camp is not (1 or 2) || !isThere(hero)) continue;
            if (hero.Camp == 1) camp1++;
            else camp2++;
        }
    }

    /// <summary>
    /// Runs the predicate anew, so the list can differ from the totals of the last Count, for
    /// example after a hero has moved.
    /// </summary>
    public List<Character> Of(CampType camp)
    {
        var found = new List<Character>();
        foreach (Character hero in engine.GetCharacters(CharacterType.Player))
        {
            if (hero.Camp == (int)camp && isThere(hero)) found.Add(hero);
        }
        return found;
    }
}
