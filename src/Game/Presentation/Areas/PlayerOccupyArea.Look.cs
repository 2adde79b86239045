namespace DravGame;

// Shows a bar above the area while a player takes it.
public abstract partial class PlayerOccupyArea
{
    AreaGauge? gauge;

    void CreateHud(BattleEngine engine) => gauge = new AreaGauge(this, engine);
    void ShowProgress(float? share) => gauge?.ShowProgress(share);
}
