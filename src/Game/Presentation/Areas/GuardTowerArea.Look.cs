namespace DravGame;

// Shows how a guard tower wakes and falls asleep.
public sealed partial class GuardTowerArea
{
    static void ShowAwake(Character tower, bool isAwake)
    {
        if (tower.AnimComp.AnimCtrl is CacLightTower look)
            look.PlayAnim(isAwake ? CacLightTower.AnimEnum.InactiveToActive : CacLightTower.AnimEnum.ActiveToInactive);
    }
}
