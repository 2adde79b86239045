namespace DravGame;

/// <summary>Through which everybody else animates the model of a character.</summary>
public abstract partial class CharAnimationCtrl : SceneComponent
{
    /// <summary>The model is near enough to be animated.</summary>
    public abstract bool IsCtrlActive();

    /// <param name="param">An <see cref="ANIM_PARAM"/>.</param>
    public void SetBool(int param, bool value, bool force) { }

    public void SetFloat(int param, float value, bool force) { }
}
