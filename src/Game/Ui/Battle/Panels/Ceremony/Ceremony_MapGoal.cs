using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Says what the map is about, where one mode has maps for single players and for teams.</summary>
public sealed class Ceremony_MapGoal : CeremonyItemCtrl
{
    public override CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go)
    {
        if (BattleEngine.Current?.MapConfig is { } map && go.Below<Text>() is { } goal)
            goal.Content = StringMgr.GetStrByID(eStringTypeEnum.Map, map.ModeTeachID.FirstOrDefault());
        return CeremonyRetFlag.Def;
    }
}
