using Engine.Sounds;

namespace DravGame;

/// <summary>Templates name its method to give a button a sound of its own.</summary>
public sealed class UIButton : SceneComponent
{
    public void ButtonClick(string path) => SoundPlayer.Once(path);
}
