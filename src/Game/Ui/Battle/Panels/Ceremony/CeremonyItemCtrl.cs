namespace DravGame;

/// <summary>Base class of controllers on the start and end effects of a match's ceremonies. A controller may show and hide its effect in its own way.</summary>
public class CeremonyItemCtrl : SceneComponent
{
    public enum CeremonyRetFlag
    {
        /// <summary>Returned by a controller that shows or hides its effect itself, so that the ceremony does not.</summary>
        Cover,

        /// <summary>Returned by a controller that leaves it to the ceremony to show or hide the effect.</summary>
        Def,
    }

    public virtual CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go) => CeremonyRetFlag.Def;
    public virtual CeremonyRetFlag PlayEnd() => CeremonyRetFlag.Def;
}
