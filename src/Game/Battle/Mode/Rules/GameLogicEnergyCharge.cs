/*
 * Adds to the energy of heroes from one repeating timer and four battle events, all set up in
 * OnInit. Each path looks up the hero's row with GetChargeDefine and gives nothing without one.
 * Damage and kills are also scaled by GetDamageEnergyChargeRatio, choose their rate by the
 * victim's type in Rate, and reach the attacker through AddWithBonus. Time, assists and experience
 * add their amounts directly.
 */
namespace DravGame;

/// <summary>Gives heroes energy for their ultimate skills: with time, and for damage, kills, assists and experience.</summary>
public sealed class GameLogicEnergyCharge : GameLogicBase
{
    /// <summary>
    /// Seconds between two gains by time. It is also a factor of the gain, so changing it alters
    /// the size of the steps but not the energy per second: a Time of 2 gives 6 every 3 seconds.
    /// </summary>
    static readonly VFixedPoint Period = VFixedPoint.Create(3);

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnEventDie);
        BattleEvents.CharacterExpCahnged.Register(OnEventExpChange);
        BattleEvents.CharacterTakeDamage.Register(OnEventCharacterDamage);
        BattleEvents.CharacterAssistKill.Register(OnEventAssistantKill);
        engine.Timer.SetTimer(VFixedPoint.Zero, AddPowerGainByTime, Period, true);
    }

    /// <summary>Returns the table row that says how a hero gains energy; null for heroes without a row, and in modes without energy.</summary>
    TableCharacterUltCharge? GetChargeDefine(Character character) => Engine.MapScript.TableSkillCharge?.GetData(character.CharacterID);

    /// <summary>Returns the factor by which damage is converted into energy for the ultimate skill.</summary>
    static VFixedPoint GetDamageEnergyChargeRatio(Damage? damage)
    {
        if (damage is null) return VFixedPoint.Zero;
        // Damage from a buff without a skill counts in full. If a skill is set too, the skill's
        // ChargeRatio applies instead.
        if (damage is { BuffID: > 0, SkillID: < 1 }) return VFixedPoint.One;
        return damage.Caster?.GetSkillByID(damage.SkillID)?.Define.ChargeRatio ?? VFixedPoint.Zero;
    }

    void AddPowerGainByTime()
    {
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player))
        {
            if (GetChargeDefine(hero) is { } row) hero.Info.Energy += row.Time * Period;
        }
    }

    void OnEventCharacterDamage(Character? victim, Damage? damage)
    {
        if (victim is null)
        {
            MDebug.LogError("character damage event, victim is null");
            return;
        }
        VFixedPoint ratio = GetDamageEnergyChargeRatio(damage);
        long amount = damage?.TotalAmount.ToInt ?? 0;
        // Ends the handler for both sides, so a hit that is worth less than 1 as a whole number
        // charges neither attacker nor victim. It also rules out null damage, whose ratio is zero,
        // which the code below relies on.
        if (ratio <= VFixedPoint.Zero || amount < 1) return;
        if (damage!.GetCaster() is { Type: CharacterType.Player } caster && GetChargeDefine(caster) is { } dealt)
        {
            VFixedPoint gain = Rate(victim, dealt.DamagePlayer, dealt.DamageMonster) * ratio * amount;
            AddWithBonus(caster, gain, CharacterPropertyType.EnergyGainRateWhenHurtOther);
        }
        // One hit can charge both sides. Here the property is a plain factor and not a percentage
        // on top as in AddWithBonus, so at zero the victim gains nothing.
        if (victim.Type == CharacterType.Player && GetChargeDefine(victim) is { } taken)
            victim.Info.Energy += taken.Harm * ratio * amount * victim.Info[CharacterPropertyType.ChargeRatioWhenTakeDamage];
    }

    void OnEventDie(Character? dead, Character? killer, Damage? damage, Character? actor)
    {
        if (dead is null)
        {
            MDebug.LogError("character die event, victim is null");
            return;
        }
        if (killer is not { Type: CharacterType.Player } || GetChargeDefine(killer) is not { } row) return;
        VFixedPoint ratio = GetDamageEnergyChargeRatio(damage);
        if (ratio <= VFixedPoint.Zero) return;
        VFixedPoint gain = Rate(dead, row.KillPlayer, row.KillMonster) * ratio;
        // Scales by the ratio of levels: a level 3 hero who kills a level 6 hero gains double, the
        // reverse gives half.
        if (Engine.Mode == LevelMode.IO) gain *= VFixedPoint.Create(dead.Level) / killer.Level;
        AddWithBonus(killer, gain, CharacterPropertyType.EnergyGainRateWhenKillOther);
    }

    void OnEventAssistantKill(Character helper, Character? killer, Character dead)
    {
        if (helper.Type == CharacterType.Player && GetChargeDefine(helper) is { } row)
            helper.Info.Energy += row.Assist;
    }

    void OnEventExpChange(Character hero)
    {
        // Only increases count, so losing experience does not take energy away. With a Power of 2,
        // gaining 40 points adds 80 energy.
        if (hero is { Type: CharacterType.Player, PropertyComp.ExpChange: > 0 and int gained }
            && GetChargeDefine(hero) is { } row) hero.Info.Energy += row.Power * gained;
    }

    /// <summary>
    /// A summon is worth as much as a hero to its attacker. Types not listed yield zero.
    /// </summary>
    static VFixedPoint Rate(Character victim, VFixedPoint forHeroes, VFixedPoint forMonsters) => victim.Type switch
    {
        CharacterType.Player or CharacterType.Summon => forHeroes,
        CharacterType.Monster => forMonsters,
        _ => VFixedPoint.Zero,
    };

    /// <summary>
    /// The property is a percentage added on top of the gain: 0 leaves it unchanged, 100 doubles
    /// it.
    /// </summary>
    static void AddWithBonus(Character hero, VFixedPoint gain, CharacterPropertyType percent) =>
        hero.Info.Energy += gain + gain * (hero.Info[percent] / 100);
}
