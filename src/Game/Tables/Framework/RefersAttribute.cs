using System;
using DravGame;

namespace ClientDataBase;

/// <summary>What lies in files of its own and is named by rows. Icons are pictures that are named without their folder.</summary>
public enum TableAsset { Picture, Template, Icon }

/// <summary>
/// What the cells of a column name: rows of another table by their keys, texts of a kind, or files. An empty cell and numbers
/// below 1 name nothing.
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
