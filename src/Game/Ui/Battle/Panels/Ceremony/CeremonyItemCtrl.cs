namespace DravGame;

/// <summary>Base class of controllers on the start and end effects of a match's ceremonies. A controller may show and hide its effect in its own way.</summary>
public class CeremonyItemCtrl : SceneComponent
{
    public enum CeremonyRetFlag
    {
        /// <summary>The controller of an effect shows or hides the effect itself.</summary>
        Cover,

        /// <summary>The ceremony shows or hides the effect as usual, without help from the effect's controller.</summary>
        Def,
    }

    public virtual CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go) => CeremonyRetFlag.Def;
    public virtual CeremonyRetFlag PlayEnd() => CeremonyRetFlag.Def;
}
