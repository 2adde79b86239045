using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Skill;

namespace Game.Tests.Battle.Skill;

/// <summary>
/// A trial of one skill script. The caster stands at the origin, with an enemy who looks away and a friend far off. By default the skill
/// fires once, without delay, and hits every enemy around for 100.
/// <code>
/// using var trial = new SkillTrial("M4 ScriptArg0=5 ScriptArg1=2", enemy: "0 5");
/// Assert.Equal("hit:200!", trial.Cast());
/// </code>
/// </summary>
sealed class SkillTrial : IDisposable
{
    const string Defaults = "CharacterID=1 SkillType=1 TakeEffectType=AOE AffectedCamp=-1 MinDamage=100 StdDamage=100 AmmoPerAtk=-1 "
        + "AimMaxLimit=20 CanUseInTheAir=T SelectType=4 Location=Target Shape=Round r=30 Thickness=9";

    readonly List<string> story = [];
    readonly int slot;

    /// <param name="cells">Name of the script, then cells of the skill's rows. A cell goes to each skill table that has its column.</param>
    /// <param name="enemy">Place of the enemy, as "x z".</param>
    /// <param name="buffs">
    /// Ids of all buffs that exist, each with the number that the caster carries from the start: "23011x3", "24031x0", "273" for one. "enemy:8" and
    /// "friend:8" are carried by others. Copies of "20011*4" run side by side instead of stacking.
    /// </param>
    /// <param name="shots">Ids of projectiles: "9" flies on and hits nothing, "9!" hits enemies and obstacles.</param>
    /// <param name="skills">Cells of the hero's other skills, one text for each. They take the other slots from the first one on.</param>
    /// <param name="slot">Slot of the skill that is tried.</param>
    public SkillTrial(string cells, string enemy = "0 5", string buffs = "", string shots = "", string[]? skills = null, int slot = 1)
    {
        this.slot = slot;
        Match = Heroes.Match(LevelMode.Team, 1, 2, 1);
        TableCharacter hero = TableCharacterScriptable.Get()!.GetData(Heroes.Hero)!;
        (hero.HPMax, hero.PhysicsEffect) = (VFixedPoint.Create(1000), true);

        UseSkill($"ID=1 {Defaults} WeaponScript={cells}", skills ?? []);
        TableSkillProjectileScriptable.Use([.. Words(shots).Select(ShotRow)]);
        string[] given = Words(buffs);
        TableSkillBuffScriptable.Use([.. given.DistinctBy(BuffOf).Select(BuffRow)]);
        Match.Start();
        Caster.SetPosition(VInt3.zero);
        Enemy.SetPosition(Place(enemy));
        Friend.SetPosition(new VInt3(99, 0, 0));
        Enemy.SetFaceDirection(VInt3.forward);
        Match.Step();
        foreach (string buff in given) Give(buff);
    }

    public Match Match { get; }
    public Character Caster => Heroes.Of(Match, 0);
    public Character Enemy => Heroes.Of(Match, 1);
    public Character Friend => Heroes.Of(Match, 2);
    public SkillCondition Skill => Caster.GetSkillBySlot(slot)!;

    public void Dispose() => Match.Dispose();

    /// <param name="held">Frames for which the player holds the button.</param>
    /// <param name="frames">Frames to play after the release.</param>
    public string Cast(string aim = "0 5", int held = 1, int frames = 10) => Watch(() =>
    {
        Match.Use(0, slot, InputType.Down, Place(aim));
        Match.Step(held);
        Match.Use(0, slot, InputType.Up, Place(aim));
        Match.Step(frames);
    });

    /// <summary>
    /// Returns hits and heals, buffs that went or came, and projectiles in the air with their degrees to the right.
    /// "hit:200! -7x4 enemy:16012 shot:9@-10" is a hit on the head for 200; the caster lost four stacks of the buff 7, the
    /// enemy got the buff 16012, and a projectile 9 flies ten degrees to the left.
    /// </summary>
    public string Watch(Action happening)
    {
        story.Clear();
        List<string> before = [.. Buffs()];
        BattleEvents.CharacterTakeDamage.Register(Hit);
        happening();
        BattleEvents.CharacterTakeDamage.Unregister(Hit);
        List<string> after = [.. Buffs()];
        return string.Join(' ', [.. story, .. before.ExceptBy(after.Select(BuffOf), BuffOf).Select(static gone => "-" + gone), .. after.Except(before),
            .. Match.Engine.SkillMgr.Projectiles.Select(Shot)]);
    }

    public static VInt3 Place(string place)
    {
        VFixedPoint[] at = [.. place.Split(' ').Select(float.Parse).Select(VFixedPoint.Create)];
        return new VInt3(at[0], VFixedPoint.Zero, at[1]);
    }

    void UseSkill(string cells, string[] others)
    {
        List<TableSkill> rows = [.. others.Select(static other => Row<TableSkill>($"{Defaults} {other}"))];
        rows.Insert(slot - 1, Row<TableSkill>(cells));
        TableSkillScriptable.Use([.. rows]);
        TableSkillAnimScriptable.Use(Row<TableSkillAnim>(cells));
        TableSkillTargetSelectScriptable.Use(Row<TableSkillTargetSelect>(cells));
        TableSkillAOEScriptable.Use(Row<TableSkillAOE>(cells + " Location=Self"));
        IEnumerable<string> slots = rows.Take(4).Select(static (row, i) => $"SkillID{i}={row.ID}");
        TableCharacterBattleUIScriptable.Use(Rows.Make<TableCharacterBattleUI>(string.Join(' ', slots.Prepend($"ID={Heroes.Hero}"))));
    }

    static TableSkillProjectile ShotRow(string shot) => Rows.Make<TableSkillProjectile>($"ID={shot.TrimEnd('!')} GravityScale=1 "
        + (shot[^1] == '!' ? "CollisionR=0.3 CollisionH=0.3 ImpactAfterCollide=T DestroyAfterImpact=T" : "TakeEffectCondition=3"));

    static TableSkillBuff BuffRow(string buff) => Rows.Make<TableSkillBuff>(
        $"ID={BuffOf(buff)} BuffTime=99 MaxStackTimes=9 IsSuperposition={(buff.Contains('*') ? 'T' : 'F')} AffectChrType=0");

    /// <summary>Makes a row from those cells whose columns the table has.</summary>
    static TRow Row<TRow>(string cells) where TRow : new()
    {
        HashSet<string> columns = [.. TableColumn<TRow>.All.Select(static column => column.Name)];
        return Rows.Make<TRow>(string.Join(' ', cells.Split(' ').Where(cell => columns.Contains(cell.Split('=')[0]))));
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static int BuffOf(string buff) => int.Parse(buff.Split(':')[^1].Split('x', '*')[0]);

    void Give(string buff)
    {
        Character carrier = buff.Split(':')[0] switch { "enemy" => Enemy, "friend" => Friend, _ => Caster };
        int times = buff.Split('x', '*') is [_, var count] ? int.Parse(count) : 1;
        for (int i = 0; i < times; i++) Match.Engine.BuffMgr.AddBuff(Caster, carrier, BuffOf(buff), 0, false);
    }

    void Hit(Character victim, Damage damage)
    {
        story.Add($"{(damage.IsHeal ? "heal" : "hit")}:{MathF.Abs(damage.Amount.ToFloat):0}{(damage.IsVital ? "!" : "")}");
    }

    IEnumerable<string> Buffs()
    {
        foreach ((string name, Character carrier) in new[] { ("", Caster), ("enemy:", Enemy), ("friend:", Friend) })
        {
            foreach (var buff in carrier.SkillComp.GetAttachedBuffs().OfType<BuffInstance>().GroupBy(static buff => buff.Info.ID))
            {
                int count = buff.Sum(static instance => instance.CurrentStackCount);
                yield return name + buff.Key + (count > 1 ? "x" + count : "");
            }
        }
    }

    static string Shot(Projectile shot) =>
        $"shot:{shot.Config.ID}@{MathF.Atan2(shot.Velocity.x.ToFloat, shot.Velocity.z.ToFloat) * 180 / MathF.PI:0}";
}
