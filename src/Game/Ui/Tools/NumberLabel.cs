using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Label of a number that is set in every frame. The text is only built when the number changes.</summary>
sealed class NumberLabel(Text label)
{
    long shown = -1;
    string shownFormat = "";

    /// <param name="number">Number to show; below 0 for an empty label.</param>
    public void Show(long number, string format = "{0}")
    {
        if (number == shown && format == shownFormat) return;
        (shown, shownFormat) = (number, format);
        label.Content = number < 0 ? "" : string.Format(CultureInfo.InvariantCulture, format, number);
    }
}
