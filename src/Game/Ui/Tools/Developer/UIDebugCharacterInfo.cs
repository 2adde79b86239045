/*
 * Creates one row for each value, health first and then the attributes by index, and rewrites them
 * every frame. Each row is kept as a pair of its text and a function that reads the value from the
 * hero. The panel destroys itself once no match is running.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;
using Pellmar;

namespace DravGame;

/// <summary>Shows the health and all attributes of the hero whom the player plays or watches.</summary>
public sealed class UIDebugCharacterInfo : SceneComponent
{
    public SceneObject Content = null!, PrototypeItem = null!;

    readonly List<(Text Label, Func<Character, VFixedPoint> Getter)> debugProperties = [];

    public override void OnCreated()
    {
        AddProperty("HP", static hero => hero.CurrHP);
        for (int i = 0; i < CharacterAttributeBase.GetPropertyCount(); i++)
        {
            // The functions run long after the loop, and they would all share its variable i,
            // which then equals the property count. The copy gives each its own index.
            int property = i;
            AddProperty(CharacterAttributeBase.GetPropertyName(i)!, hero => hero.Info[property]);
        }
    }

    public override void OnFrame()
    {
        if (BattleEngine.Current is not { } engine)
        {
            Object.Destroy();
            return;
        }
        // Without a hero to show, each row reads 0.
        Character? hero = engine.GetFocusedCharacter();
        foreach (var (label, getter) in debugProperties) label.Content =
            (hero is null ? VFixedPoint.Zero : getter(hero)).ToFloat.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The getter runs every frame, but only with a hero that is not null.
    /// </summary>
    public void AddProperty(string name, Func<Character, VFixedPoint> getter)
    {
        SceneObject row = TemplateHelper.InstantiateAndReset(PrototypeItem, Content.Placement)!;
        row.Active = true;
        DravUIUtility.SetText(row.Placement.Find("Group-Label/Text-Label")?.Object, name);
        debugProperties.Add((row.Placement.Find("Text-Value")!.Object.Get<Text>()!, getter));
    }
}
