using System.Globalization;
using DravGame;
using Engine.Sounds;
using Engine.Ui;
using Engine.Visuals;

namespace Desktop.Show;

/// <summary>Actions of the buttons, the slider and the list in the scene "Show", where the engine can be tried out.</summary>
public sealed class Show : SceneComponent
{
    public FigureMotion Figure = null!;
    public Stroll Stroll = null!;
    public Particles Flash = null!;
    public Placement Coats = null!;
    public Text Shots = null!, Speed = null!, Coat = null!;

    int shots;

    public void Fire()
    {
        Figure.Kick();
        Flash.Emit(14);
        SoundPlayer.Once("event:/Skill/Shot", Figure.Placement);
        Shots.Content = (++shots).ToString(CultureInfo.InvariantCulture);
    }

    public void SetSpeed(float speed)
    {
        Stroll.Speed = speed;
        Speed.Content = speed.ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>Gives the figure the colour in row <paramref name="number"/> of the list of colours, and shows the colour's name.</summary>
    public void Dress(int number)
    {
        var row = Coats.Children[number];
        Figure.Model.Object.Get<FigureView>()!.Coat = row.Find("Colour")!.Object.Get<Image>()!.Colour;
        Coat.Content = row.Find("Name")!.Object.Get<Text>()!.Content;
    }
}
