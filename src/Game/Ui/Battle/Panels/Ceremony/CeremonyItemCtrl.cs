namespace DravGame;

/// <summary>On an effect of a ceremony that shows and hides itself.</summary>
public class CeremonyItemCtrl : SceneComponent
{
    public enum CeremonyRetFlag
    {
        /// <summary>The item does the step itself.</summary>
        Cover,

        /// <summary>The ceremony does the step as always.</summary>
        Def,
    }

    public virtual CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go) => CeremonyRetFlag.Def;
    public virtual CeremonyRetFlag PlayEnd() => CeremonyRetFlag.Def;
}
