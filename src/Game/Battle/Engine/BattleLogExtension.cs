using System.Text;
using DravGame.Framework;

namespace DravGame;

/// <summary>Appends values to the battle log, each as a tag, the value and a tab.</summary>
public static class BattleLogExtension
{
    public static StringBuilder Log(this StringBuilder builder, string tag, int value) => builder.Tag(tag).Concat(value).Append('\t');
    public static StringBuilder Log(this StringBuilder builder, string tag, float value) => builder.Tag(tag).Concat(value).Append('\t');
    public static StringBuilder Log(this StringBuilder builder, string tag, bool value) => builder.Tag(tag).Append(value).Append('\t');
    public static StringBuilder Log(this StringBuilder builder, string tag, ulong value) => builder.Tag(tag).Concat(value).Append('\t');
    public static StringBuilder Log(this StringBuilder builder, string tag, string value) => builder.Tag(tag).Append(value).Append('\t');

    /// <param name="showValue">True to add the raw fixed-point numbers, which show differences between clients that rounding hides.</param>
    public static StringBuilder Log(this StringBuilder builder, string tag, VInt3 value, bool showValue = false)
    {
        builder.Tag(tag).Append('[').Number(value.x, showValue).Append(',').Number(value.y, showValue);
        return builder.Append(',').Number(value.z, showValue).Append("]\t");
    }

    static StringBuilder Tag(this StringBuilder builder, string tag) => builder.Append(tag).Append(':');

    static StringBuilder Number(this StringBuilder builder, VFixedPoint value, bool showValue)
    {
        builder.Concat(value.ToFloat);
        return showValue ? builder.Append('|').Concat(value.ToBinary()) : builder;
    }
}
