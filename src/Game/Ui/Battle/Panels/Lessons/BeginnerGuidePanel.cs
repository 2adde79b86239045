namespace DravGame;

/// <summary>Pictures that show how to walk and to fire. The beginners' match shows and hides them.</summary>
public sealed class BeginnerGuidePanel : SceneComponent
{
    public Placement? guideMove, guideFire, guidePic;
}
