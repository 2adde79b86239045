using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>
/// The rows hold: a hero and the slot of its skill, the frames for which the player holds the skill and where he aims, the places of an enemy with
/// 1200 health and of a wall, and the events of each frame. Places are "x z"; the hero stands at the origin. In the first row, the Ranger fires for
/// 9 frames at an enemy five units ahead: each attack leaves one round less and hits for 54, and from frame 20 on the rounds come back.
/// </summary>
public sealed class FightTests
{
    const int Ranger = 1, Breacher = 4, Confectioner = 19;

    [Theory]
    [InlineData(Ranger, 1, 9, "0 5", "0 5", "", "0 attack left:23 hit:54, 3 attack left:22 hit:54, 6 attack left:21 hit:54, 20 regain regain, 21 regain")]
    [InlineData(Ranger, 1, 9, "0 5", "0 5", "0 3", "0 attack left:23 miss, 3 attack left:22 miss, 6 attack left:21 miss, 20 regain regain, 21 regain")]
    [InlineData(Ranger, 1, 9, "2 5", "0 5", "", "0 attack left:23 hit:22, 3 attack left:22 hit:22, 6 attack left:21 hit:22, 20 regain regain, 21 regain")]
    [InlineData(Ranger, 1, 3, "0 9", "0 9", "", "0 attack left:23 hit:64, 13 regain")]
    [InlineData(Ranger, 2, 3, "0 5", "0 5", "", "3 attack, 5 left:0, 8 hit:165, 9 end, 157 regain")]
    [InlineData(Ranger, 2, 3, "0 5", "0 5", "0 3", "3 attack, 5 left:0, 7 hit:165, 9 end, 157 regain")]
    [InlineData(Ranger, 4, 3, "0 9", "0 9", "", "3 attack, 4 left:0, 7 hit:70, 11 hit:70, 15 hit:70, 18 hit:70, 22 hit:70, 27 end")]
    [InlineData(Breacher, 1, 3, "0 3", "0 3", "", "0 attack left:5 hit:202, 16 regain")]
    [InlineData(Breacher, 1, 3, "0 3", "0 0.5", "", "0 attack left:5 hit:202, 16 regain")]
    [InlineData(Breacher, 1, 3, "0 3", "0 6", "", "0 attack left:5 hit:135, 16 regain")]
    [InlineData(Breacher, 2, 3, "0 5", "0 3", "", "3 attack, 5 left:0 hit:140, 9 end, 157 regain")]
    [InlineData(Breacher, 2, 3, "0 5", "0 3", "0 2", "3 attack, 5 left:0, 9 end, 157 regain")]
    [InlineData(Breacher, 2, 3, "0 -5", "0 3", "", "3 attack, 5 left:0 miss, 9 end, 157 regain")]
    [InlineData(Breacher, 2, 3, "0 0", "0 3", "", "")]
    [InlineData(Breacher, 3, 3, "0 5", "0 4", "", "3 attack, 4 left:0, 6 buff:4001, 12 end, 186 regain")]
    [InlineData(Breacher, 4, 3, "0 1", "0 3", "", "3 attack, 4 left:0, 5 buff:4002, 9 end")]
    [InlineData(Confectioner, 1, 3, "0 2", "0 2", "", "0 attack left:4, 2 hit:166, 16 regain")]
    [InlineData(Confectioner, 1, 3, "0 5", "0 5", "", "0 attack left:4, 2 hit:199, 16 regain")]
    [InlineData(Confectioner, 4, 3, "0 5", "0 5", "",
        "3 attack, 4 left:0, 8 hit:119, 17 hit:100, 21 hit:100, 25 hit:100, 29 end hit:100, 32 hit:100")]
    [InlineData(Confectioner, 2, 3, "0 3", "0 5", "", "3 attack, 5 left:0, 9 end, 187 regain")]
    [InlineData(Confectioner, 3, 3, "0 5", "0 5", "", "3 attack, 5 left:0, 8 buff:19003 hit:80, 9 end, 142 regain")]
    public void AFightHasTheExpectedEvents(int hero, int slot, int held, string aim, string enemy, string wall, string expected)
    {
        using var match = new Match().Add(hero, camp: 1).Add(Confectioner, camp: 2).Start();
        Character caster = match.Engine.GetPlayerCharacter(0)!, victim = match.Engine.GetPlayerCharacter(1)!;
        caster.SetPosition(VInt3.zero);
        victim.SetPosition(Place(enemy));
        if (wall != "") SolidBox.Put(Place(wall).vec3 + new Vec3(0, 1.5f, 0), new Vec3(4, 3, 0.5f));
        caster.Info.Energy = VFixedPoint.Create(100);
        match.Step();

        var story = Listen(match, caster, slot);
        match.Use(0, slot, InputType.Down, Place(aim));
        match.Step(held);
        match.Use(0, slot, InputType.Up, Place(aim));
        match.Step(200);
        Assert.Equal(expected, string.Join(", ", story.GroupBy(static step => step.Frame, static step => step.What)
            .Select(static frame => $"{frame.Key} {string.Join(' ', frame)}")));
    }

    [Fact]
    public void AWallOfJellyTakesTheShots()
    {
        using var match = new Match().Add(Confectioner, camp: 1).Add(Ranger, camp: 2).Start();
        Character builder = match.Engine.GetPlayerCharacter(0)!;
        builder.SetPosition(VInt3.zero);
        match.Engine.GetPlayerCharacter(1)!.SetPosition(new VInt3(0, 0, 8));
        match.Step();
        match.Use(0, 2, InputType.Down, new VInt3(0, 0, 4));
        match.Step(3);
        match.Use(0, 2, InputType.Up, new VInt3(0, 0, 4));
        match.Step(15);
        match.Use(1, 1, InputType.Down, new VInt3(0, 0, -8));
        match.Step(9);
        Assert.Equal((builder.MaxHP.ToInt, 305), (builder.CurrHP.ToInt, builder.GetSummons()[0].CurrHP.ToInt));
    }

    [Fact]
    public void TheSameFightComesOutTheSame()
    {
        (StateLog first, List<FrameOpers> frames, int key) = Brawl(null);
        Assert.Null(StateLog.Difference(first, Brawl(frames).States));
        Assert.Equal(key, Brawl(frames, withScene: true).Key);
    }

    /// <summary>Lets three heroes fight with all their skills.</summary>
    /// <param name="frames">Frames of another fight to repeat; null for a new fight.</param>
    /// <param name="withScene">Whether to set up what players see as well.</param>
    static (StateLog States, List<FrameOpers> Frames, int Key) Brawl(List<FrameOpers>? frames, bool withScene = false)
    {
        using var match = new Match().Add(Ranger, 1).Add(Breacher, 2).Add(Confectioner, 1).Start(withScene: withScene);
        match.States = new StateLog();
        for (int i = 0; i < 3; i++)
        {
            match.Engine.GetPlayerCharacter(i)!.SetPosition(new VInt3(i, 0, 2 * i));
            match.Engine.GetPlayerCharacter(i)!.Info.Energy = VFixedPoint.Create(100);
        }
        if (frames is not null) match.Replay(frames);
        else
        {
            for (int i = 0; i < 120; i++)
            {
                var aim = new VInt3(i % 7 - 3, 0, i % 5 - 2);
                if (i % 10 == 0) match.Walk(i / 10 % 3, aim);
                match.Use(i % 3, i / 12 % 4 + 1, i % 12 < 8 ? InputType.Drag : InputType.Up, aim);
                match.Step();
            }
        }
        return (match.States, match.Played, match.Engine.GetVerifyKey());
    }

    /// <summary>Returns a list to which the events of the fight are added from now on, each with its frame.</summary>
    static List<(int Frame, string What)> Listen(Match match, Character caster, int slot)
    {
        var story = new List<(int, string)>();
        int start = match.Engine.Ticks;
        void Note(string what) => story.Add((match.Engine.Ticks - start, what));
        SkillCondition skill = caster.GetSkillBySlot(slot)!;
        skill.OnResourceConsumed += () => Note("left:" + skill.Ammo!.CurAmmo);
        BattleEvents.MainPlayerSkillEnterAttack.Register(_ => Note("attack"));
        BattleEvents.CharacterTakeDamage.Register((_, damage) => Note("hit:" + damage.Amount.ToInt));
        BattleEvents.CharacterSkillMissTarget.Register((_, _) => Note("miss"));
        BattleEvents.MainPlayerSkillFinishAttack.Register(_ => Note("end"));
        BattleEvents.MainPlayerSkillCountPlus.Register(_ => Note("regain"));
        BattleEvents.MainPlayerBuffHUD.Register(buff =>
        {
            if (buff.CurrentStackCount > 0) Note("buff:" + buff.ID);
        });
        return story;
    }

    static VInt3 Place(string place)
    {
        VFixedPoint[] at = [.. place.Split(' ').Select(float.Parse).Select(VFixedPoint.Create)];
        return new VInt3(at[0], VFixedPoint.Zero, at[1]);
    }
}
