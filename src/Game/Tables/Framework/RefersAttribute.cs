using System;
using DravGame;

namespace ClientDataBase;

/// <summary>Kinds of files that rows refer to. Icons are pictures that are named without their folder.</summary>
public enum TableAsset { Picture, Template, Icon }

/// <summary>
/// Declares what the cells of a column refer to: rows of another table by key, texts of a kind, or files. Empty cells and numbers below 1
/// refer to nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RefersAttribute : Attribute
{
    public RefersAttribute(Type row) => Row = row;
    public RefersAttribute(eStringTypeEnum text) => Text = text;
    public RefersAttribute(TableAsset asset) => Asset = asset;

    public Type? Row { get; }
    public eStringTypeEnum? Text { get; }
    public TableAsset? Asset { get; }
}
