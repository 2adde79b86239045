using System;
using System.Globalization;
using System.Linq;
using DravGame;
using DravGame.Skill;

namespace Game.Tests.Battle.Aim;

/// <summary>
/// A shooter at the origin who looks ahead, with one skill made from the cells of its rows. Enemies are given by their places:
/// "3 8" is three units to the right and eight ahead, "3 8 hidden" is invisible there, "3 8 first" is preferred as a target.
/// </summary>
sealed class ShootingRange : IDisposable
{
    public ShootingRange(string aim, string enemies = "", string skill = "AimMaxLimit=10")
    {
        string[] places = enemies.Split(", ", StringSplitOptions.RemoveEmptyEntries);
        Match = Heroes.Match(LevelMode.Team, [1, .. places.Select(static _ => 2)]);
        TableSkillScriptable.Use(Rows.Make<TableSkill>($"ID=1 AffectedCamp=-1 {skill}"));
        TableSkillTargetSelectScriptable.Use(Rows.Make<TableSkillTargetSelect>($"ID=1 MaxRange=10 {aim}"));
        TableSkillProjectileScriptable.Use(Rows.Make<TableSkillProjectile>("ID=1 GravityScale=1"));
        Match.Start();
        Shooter = Heroes.Of(Match, 0);
        for (int i = 0; i < places.Length; i++) Place(Heroes.Of(Match, i + 1), places[i].Split(' '));
        Skill = SkillCondition.Create(Shooter, 1, 0, false)!;
        // This frame updates which enemies each camp sees.
        Match.Step();
    }

    public Match Match { get; }
    public Character Shooter { get; }
    public SkillCondition Skill { get; }

    public Character Enemy(int number) => Heroes.Of(Match, number);

    public TrajectoryCalculator.Result Aim(double x, double z, InputType phase = InputType.Drag, bool isOnHead = false,
        TrajectoryCalculator.EUseType use = TrajectoryCalculator.EUseType.Firing) => Aim(At(x, 0, z), phase, isOnHead, use);

    public TrajectoryCalculator.Result Aim(VInt3 stick, InputType phase, bool isOnHead = false,
        TrajectoryCalculator.EUseType use = TrajectoryCalculator.EUseType.Firing)
    {
        Skill.Calculator!.CalculateResult(Shooter, Skill, stick, (int)phase, isOnHead, Skill.Result, use);
        return Skill.Result;
    }

    public static VInt3 At(double x, double y, double z) => new(Heroes.Fixed(x), Heroes.Fixed(y), Heroes.Fixed(z));

    /// <summary>Returns a place as text with one decimal, such as "0 -1.5 8".</summary>
    public static string Text(VInt3 place) => string.Join(' ', new[] { place.x, place.y, place.z }
        .Select(static part => (MathF.Round(part.ToFloat, 1) + 0f).ToString(CultureInfo.InvariantCulture)));

    public void Dispose() => Match.Dispose();

    static void Place(Character enemy, string[] words)
    {
        enemy.SetPosition(At(double.Parse(words[0], CultureInfo.InvariantCulture), 0, double.Parse(words[1], CultureInfo.InvariantCulture)));
        enemy.Info.Define = new TableCharacter
        {
            BodyRadius = VFixedPoint.Half,
            HeadRadius = VFixedPoint.Half * VFixedPoint.Half,
            SelectLevel = words.Contains("first") ? 1 : 2,
        };
        if (words.Contains("hidden")) enemy.TurnOnState(CharacterStateType.Transparent, VFixedPoint.Create(1000));
    }
}
