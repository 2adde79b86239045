using System.Collections.Generic;
using Engine.Ui;
using Pellmar;

namespace DravGame.UI;

/// <summary>Base class of optional parts of an ammunition bar.</summary>
public abstract class HUDBulletComponent : SceneComponent;

/// <summary>Draws lines between the shots of an ammunition bar. The parent element of the lines spaces them.</summary>
public sealed class HUDBulletComponent_SplitLine : HUDBulletComponent
{
    [Saved] RectPlacement? LineProcotype;

    readonly List<RectPlacement> lines = [];

    public void Init(int ammoCount)
    {
        RemoveLines();
        if (LineProcotype is not { } model) return;
        for (int i = 1; i < ammoCount; i++)
        {
            var line = (RectPlacement)TemplateHelper.InstantiateAndReset(model.Object, model.Parent)!.Placement;
            line.Object.Active = true;
            line.AnchoredPosition = Vec2.Zero;
            lines.Add(line);
        }
    }

    public void RemoveLines()
    {
        foreach (RectPlacement line in lines) line.Object.DestroyNow();
        lines.Clear();
    }
}

/// <summary>Changes the colour of an ammunition bar while the hero carries enough stacks of a buff.</summary>
public sealed class HUDBulletComponent_BuffColor : HUDBulletComponent
{
    [Saved] int buffID, buffCount;
    [Saved] Colour normalColor = Colour.White, buffColor = Colour.White;
    [Saved] Image colorTarget = null!;

    bool isShowingBuffColor;

    public void OnUpdateInfo(Character character)
    {
        bool isBuffed = character.Engine.BuffMgr.GetBuffCount(character, buffID) >= buffCount;
        if (isBuffed == isShowingBuffColor) return;
        isShowingBuffColor = isBuffed;
        colorTarget.Colour = isBuffed ? buffColor : normalColor;
    }
}

/// <summary>Sets the colour of an ammunition bar by the number of shots left. A number for which no colour is set keeps the last colour.</summary>
public sealed class HUDBulletComponent_BulletColor : HUDBulletComponent
{
    [Saved]
    public sealed class BulletColorConfig
    {
        public int count;
        public Colour color = Colour.White;
    }

    [Saved] List<BulletColorConfig> bulletColors = [];
    [Saved] Image target = null!;

    int previousAmmoCount = -1;

    public void Init() => previousAmmoCount = -1;

    public void OnUpdateInfo(int ammoCount)
    {
        if (ammoCount == previousAmmoCount) return;
        previousAmmoCount = ammoCount;
        if (TryFindBulletColorConfig(ammoCount, out int index)) target.Colour = bulletColors[index].color;
    }

    public bool TryFindBulletColorConfig(int ammoCount, out int index)
    {
        index = bulletColors.FindIndex(config => config.count == ammoCount);
        return index >= 0;
    }
}
