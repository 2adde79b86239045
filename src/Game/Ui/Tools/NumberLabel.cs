using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows a number that is asked for in every frame. Its text is made only when it changes.</summary>
sealed class NumberLabel(Text label)
{
    long shown = -1;
    string shownFormat = "";

    /// <param name="number">Below zero for none.</param>
    public void Show(long number, string format = "{0}")
    {
        if (number == shown && format == shownFormat) return;
        (shown, shownFormat) = (number, format);
        label.Content = number < 0 ? "" : string.Format(CultureInfo.InvariantCulture, format, number);
    }
}
