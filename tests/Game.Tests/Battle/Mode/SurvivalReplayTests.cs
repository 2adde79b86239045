using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public class SurvivalReplayTests
{
    /// <summary>
    /// Twelve computer heroes leave the hall, search houses and fight. The match must be the same without a scene, with one, and with one whose
    /// parts fail.
    /// </summary>
    [Fact]
    public void ASurvivalMatchIsTheSameHoweverItIsShown()
    {
        List<int> unseen = Keys(withScene: false);
        Assert.Equal(unseen, Keys(withScene: true));
        Assert.Equal(unseen, Keys(withScene: true, Break));
    }

    static List<int> Keys(bool withScene, Action<Match>? beforeEach = null)
    {
        using var match = new Match();
        match.Setup.Mode = LevelMode.Survival;
        match.OnMap(7);
        for (int i = 0; i < 12; i++) match.Add(hero: i + 1, camp: i + 1, PlayerType.AI);
        match.Start(withScene: withScene);
        for (int i = 0; i < 12; i++) BtAIManager.Instance.DealAICharacter(Heroes.Of(match, i), true, AIType.HangUpAI, 1);
        var keys = new List<int>();
        for (int i = 0; i < 600; i++)
        {
            beforeEach?.Invoke(match);
            match.Step();
            keys.Add(match.Engine.GetVerifyKey());
        }
        return keys;
    }

    /// <summary>
    /// Breaks the visible side as soon as heroes fight: clears the fields of HUD, model, cues and sounds of every fourth character, the player's own
    /// among them, and lets an event handler fail at each death.
    /// </summary>
    static void Break(Match match)
    {
        if (match.Engine.Ticks < 300) return;
        match.Run.Expect("");
        if (match.Engine.Ticks == 300) BattleEngine.RegisterEvent(BattleEvent.CharacterDie, static _ => throw new InvalidOperationException());
        foreach (Character character in match.Engine.GetCharacters(CharacterType.All))
        {
            if (character.CharacterIndex % 4 != Heroes.Of(match, 0).CharacterIndex) continue;
            foreach (object part in (object[])[character.HudComp, character.AnimComp, character.EffectComp, character.FacadeComp])
                Empty(part, static _ => true);
            foreach (var skill in character.SkillComp.GetAllSkills()) Empty(skill.Fx, static _ => true);
        }
        var map = match.Engine.Scene.MapData!;
        foreach (object part in map.Areas.Concat<object>(map.MapEvents).Concat(map.MonsterGenerators)) Empty(part, static type => type == typeof(CmtMgr));
    }

    static void Empty(object part, Predicate<Type> isTaken)
    {
        for (Type? type = part.GetType(); type is not null; type = type.BaseType)
        {
            foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (!field.FieldType.IsValueType && isTaken(field.FieldType)) field.SetValue(part, null);
            }
        }
    }
}
