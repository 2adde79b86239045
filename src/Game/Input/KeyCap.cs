using Engine.Running;

namespace DravGame;

/// <summary>
/// Label on the picture of a key. The content names keys by their letters on an American keyboard. Players see what is printed on their own, such as A for the
/// French key in the place of Q.
/// </summary>
public sealed class KeyCap : LText
{
    /// <summary>Words such as "Esc" stay as they are.</summary>
    protected override string Shown(string content) => content.Length == 1 ? $"{Loop.BackEnd.CapOf(content[0])}" : content;
}
