using Engine.Sounds;

namespace DravGame;

/// <summary>Plays a sound when a button is clicked. Templates add <see cref="ButtonClick"/> to the button's listeners.</summary>
public sealed class UIButton : SceneComponent
{
    public void ButtonClick(string path) => SoundPlayer.Once(path);
}
