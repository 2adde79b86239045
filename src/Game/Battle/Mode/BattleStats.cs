namespace DravGame;

/// <summary>Counts what the players of a match do.</summary>
public partial class BattleStats : BattleSystemBase
{
    public void RecordCure(Character? caster, int cure) { }
    public void OnGainExpFromKillHero(Character gainer, int exp) { }
    public void OnGainExpFromKillMonster(Character gainer, int exp) { }
    public void OnGainExpFromBuff(Character gainer, int exp) { }
}
