using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Writes the goal of the current map into a ceremony's effect.</summary>
public sealed class Ceremony_MapGoal : CeremonyItemCtrl
{
    public override CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go)
    {
        if (BattleEngine.Current?.MapConfig is { } map && go.Below<Text>() is { } goal)
            goal.Content = StringMgr.GetStrByID(eStringTypeEnum.Map, map.ModeTeachID.FirstOrDefault());
        return CeremonyRetFlag.Def;
    }
}
