using System;
using System.Collections.Generic;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>Offers the talents of a new level: one of two. Offers wait for one another.</summary>
public sealed class UISelectBuff : BattlePanel
{
    /// <summary>One of the two talents on offer.</summary>
    [Saved]
    public sealed class UIBuffSelection
    {
        public Button Button = null!;
        public Image Icon = null!;
        public Text Name = null!;
    }

    public UIBuffSelection Selection1 = new(), Selection2 = new();

    [Saved] SceneObject root = null!;

    /// <summary>Seconds in which a new offer can be read. Then only icons and keys stay, until it is pointed at.</summary>
    const float ReadingTime = 8;
    const float Wide = 320, Narrow = 84;

    float shownAt;
    TableIOExp? offered;

    /// <summary>Not chosen yet, the lowest level first.</summary>
    readonly Queue<TableIOExp> selectionBuffs = [];

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleTalentsAvaliable, (hero, _) => UpdateChoice(hero) },
        { BattleEvents.InBattlePlayerMakeTalentSelection, (hero, _) => UpdateChoice(hero) },
        { BattleEvents.CharacterRevive, UpdateChoice },
        { BattleEvents.InBattlePlayerAdd, UpdateChoice },
        { BattleEvents.InBattlePlayerRemove, ClearSelections },
    };

    public override Action[] Rehearsal => [static () => Hero?.AddExp(700, false)];

    public override void OnCreated()
    {
        base.OnCreated();
        Selection1.Button.OnClick.Add(() => Choose(static row => row.ChoiceBuff1));
        Selection2.Button.OnClick.Add(() => Choose(static row => row.ChoiceBuff2));
        root.Active = false;
    }

    public override void OnFrame()
    {
        if (!root.Active) return;
        Fold(Selection1);
        Fold(Selection2);
    }

    void Fold(UIBuffSelection choice)
    {
        bool isOpen = Clock.GameTime - shownAt < ReadingTime || choice.Button is KeyButton { IsPointedAt: true };
        if (choice.Name.Object.Active == isOpen) return;
        choice.Name.Object.Active = isOpen;
        if (choice.Button.Placement is RectPlacement rect) rect.SizeDelta = rect.SizeDelta with { X = isOpen ? Wide : Narrow };
    }

    void UpdateChoice(Character target)
    {
        if (!target.IsMainChar) return;
        selectionBuffs.Clear();
        foreach (TalentRecord? talent in target.Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>()?.GetTalents(target.PlayerIndex) ?? [])
        {
            if (talent is { SelectedBuffId: 0 } && target.Engine.MapScript.GetExpTableItem(talent.Id) is { } row) selectionBuffs.Enqueue(row);
        }
        selectionBuffs.TryPeek(out TableIOExp? next);
        root.Active = next is not null;
        if (next != offered) (offered, shownAt) = (next, Clock.GameTime);
        if (next is not null)
        {
            Show(Selection1, next.ChoiceBuffInfo1, next.ChoiceBuffIcon1);
            Show(Selection2, next.ChoiceBuffInfo2, next.ChoiceBuffIcon2);
        }
        BattleEvents.TalentBuffUpdateUI.Trigger(next);
    }

    static void Show(UIBuffSelection choice, int text, string icon)
    {
        choice.Name.Content = StringMgr.GetStrByID(eStringTypeEnum.Skill, text);
        choice.Icon.Sprite = DravUIUtility.GetSpriteFromSheet(icon) ?? choice.Icon.Sprite;
    }

    /// <summary>The offer stays until the match has heard of it.</summary>
    void Choose(Func<TableIOExp, int> buffOf)
    {
        if (!selectionBuffs.TryPeek(out TableIOExp? offer))
        {
            root.Active = false;
            return;
        }
        Hud?.OnSendSelectTalentBuffCommand(offer.Level, buffOf(offer));
        BattleEvents.BuffSelect.Trigger(offer, buffOf(offer));
    }

    void ClearSelections(Character who)
    {
        if (!who.IsMainChar) return;
        selectionBuffs.Clear();
        root.Active = false;
    }
}
