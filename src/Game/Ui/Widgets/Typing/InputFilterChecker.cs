using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Removes emoji from an input field, because the servers cannot store them.</summary>
public sealed class InputFilterChecker : SceneComponent
{
    InputField? input;

    public override void OnFirstFrame()
    {
        input = Object.Get<InputField>();
        input?.OnChanged.Add(text =>
        {
            if (text.Any(char.IsSurrogate)) input.Content = string.Concat(text.Where(static unit => !char.IsSurrogate(unit)));
        });
    }
}
