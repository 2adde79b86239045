using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>Offers the two talents of a new level, of which the player chooses one. Further offers wait until this one is answered.</summary>
public sealed class UISelectBuff : BattlePanel
{
    /// <summary>Seconds for which a new offer of talents shows its texts. After that, only the icons and keys stay until the pointer enters a card.</summary>
    const float ReadingTime = 8;

    /// <summary>Id of the text that replaces the description of a talent which the hero already has.</summary>
    const int OwnedText = 10752;

    /// <summary>Card for one of the two talents on offer.</summary>
    [Saved]
    public sealed class UIBuffSelection
    {
        const float Wide = 320, Narrow = 84;

        public Button Button = null!;
        public Image Icon = null!;
        public Text Name = null!;

        bool isNew, isPointedAt;

        public RectPlacement Card => (RectPlacement)Button.Placement.Parent!;

        /// <summary>Sets whether the offer of talents is new. The card of a new offer is open even without the pointer.</summary>
        public bool IsNew
        {
            set
            {
                isNew = value;
                Fold();
            }
        }

        public void HearPointer()
        {
            UiEventListener pointer = UiEventListener.Get(Button.Object);
            pointer.OnEnter = _ => PointAt(true);
            pointer.OnExit = _ => PointAt(false);
        }

        public void PointAt(bool isPointedAt)
        {
            this.isPointedAt = isPointedAt;
            Fold();
        }

        void Fold()
        {
            Name.Object.Active = isNew || isPointedAt;
            Card.SizeDelta = Card.SizeDelta with { X = Name.Object.Active ? Wide : Narrow };
        }
    }

    public RectPlacement Root = null!;
    public UIBuffSelection Selection1 = new(), Selection2 = new();

    /// <summary>Sign that the first talent was chosen, for all levels except 7, 11 and 15.</summary>
    public SceneObject selectObj11 = null!;
    /// <summary>Sign that the first talent was chosen, for the levels 7, 11 and 15.</summary>
    public SceneObject selectObj12 = null!;
    /// <summary>Sign that the second talent was chosen, for all levels except 7, 11 and 15.</summary>
    public SceneObject selectObj21 = null!;
    /// <summary>Sign that the second talent was chosen, for the levels 7, 11 and 15.</summary>
    public SceneObject selectObj22 = null!;

    /// <summary>Effects behind the cards of the two talents. Each card has one for most levels, followed by one for the levels 7, 11 and 15.</summary>
    public SceneObject[] EffectObj = [];

    /// <summary>Levels whose talent is still to be chosen, the lowest first.</summary>
    readonly Queue<TableIOExp> selectionBuffs = [];

    TableIOExp? shown;
    DelayedCall? folding;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleTalentsAvaliable, (hero, _) => UpdateChoice(hero) },
        { BattleEvents.InBattlePlayerMakeTalentSelection, OnSelectionMade },
        { BattleEvents.CharacterRevive, UpdateChoice },
        { BattleEvents.InBattlePlayerAdd, UpdateChoice },
        { BattleEvents.InBattlePlayerRemove, hero =>
            {
                if (hero.IsMainChar) ClearSelections();
            }
        },
    };

    public override Action[] Rehearsal => [static () => Hero?.AddExp(2000, false), OnSelectBuff1, OnSelectBuff2];

    public bool IsVisible
    {
        get => Root.Object.Active;
        set
        {
            Root.Object.Active = value;
            if (value) return;
            // A hidden card is not told that the pointer leaves it.
            Selection1.PointAt(false);
            Selection2.PointAt(false);
        }
    }

    public override void OnCreated()
    {
        base.OnCreated();
        Selection1.HearPointer();
        Selection2.HearPointer();
        Reset();
    }

    public void Reset() => IsVisible = false;

    public int GetSelectionCount() => selectionBuffs.Count;

    /// <summary>Shows the next talents that the player still has to choose from.</summary>
    public void UpdateChoice(Character target)
    {
        if (!target.IsMainChar) return;
        selectionBuffs.Clear();
        foreach (TalentRecord? talent in target.Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>()?.GetTalents(target.PlayerIndex) ?? [])
        {
            if (talent is { SelectedBuffId: 0 } && target.Engine.MapScript.GetExpTableItem(talent.Id) is { } row) selectionBuffs.Enqueue(row);
        }
        IsVisible = selectionBuffs.TryPeek(out TableIOExp? next);
        if (next is not null) RefreshUI(next);
        BattleEvents.TalentBuffUpdateUI.Trigger(next);
    }

    public void RefreshUI(TableIOExp def)
    {
        Show(Selection1, def.ChoiceBuff1, def.ChoiceBuffInfo1, def.ChoiceBuffIcon1);
        Show(Selection2, def.ChoiceBuff2, def.ChoiceBuffInfo2, def.ChoiceBuffIcon2);
        for (int i = 0; i < EffectObj.Length; i++) EffectObj[i].Active = i % 2 == (IsGreat(def) ? 1 : 0);
        if (def == shown) return;
        shown = def;
        Pointers.Renew(Root.Object);
        Selection1.IsNew = Selection2.IsNew = true;
        folding?.Cancel();
        folding = Later(ReadingTime, () => Selection1.IsNew = Selection2.IsNew = false);
    }

    public void OnSelectBuff1() => Choose(static offer => offer.ChoiceBuff1);
    public void OnSelectBuff2() => Choose(static offer => offer.ChoiceBuff2);

    public void SendFrame(int level, int buffID) => Hud?.OnSendSelectTalentBuffCommand(level, buffID);

    public void ClearSelections()
    {
        selectionBuffs.Clear();
        IsVisible = false;
    }

    public void AddSelection(TableIOExp def)
    {
        if (def is not { ChoiceBuff1: > 0, ChoiceBuff2: > 0 }) return;
        if (selectionBuffs.Count == 0) RefreshUI(def);
        selectionBuffs.Enqueue(def);
        IsVisible = true;
    }

    static bool IsGreat(TableIOExp offer) => offer.Level is 7 or 11 or 15;

    /// <summary>Shows a talent on its card. The card is locked if the hero has the talent already, since the choice would be lost.</summary>
    static void Show(UIBuffSelection choice, int buff, int text, string icon)
    {
        choice.Button.IsLocked = Hero?.Info.PassiveBuffs.Contains(buff) == true;
        choice.Name.Content = choice.Button.IsLocked
            ? StringMgr.GetStrByID(eStringTypeEnum.UI, OwnedText) : StringMgr.GetStrByID(eStringTypeEnum.Skill, text);
        choice.Icon.Sprite = DravUIUtility.GetSpriteFromSheet(icon) ?? choice.Icon.Sprite;
    }

    /// <summary>Sends the talent that the player has chosen. The offer stays until the match has confirmed it.</summary>
    void Choose(Func<TableIOExp, int> buffOf)
    {
        if (!selectionBuffs.TryPeek(out TableIOExp? offer))
        {
            IsVisible = false;
            return;
        }
        SendFrame(offer.Level, buffOf(offer));
        BattleEvents.BuffSelect.Trigger(offer, buffOf(offer));
    }

    /// <summary>Shows a sign for a moment in place of the card of the chosen talent.</summary>
    void OnSelectionMade(Character who, TalentRecord talent)
    {
        if (!who.IsMainChar || who.Engine.MapScript.GetExpTableItem(talent.Id) is not { } row) return;
        bool isFirst = talent.SelectedBuffId == row.ChoiceBuff1;
        SceneObject sign = IsGreat(row) ? isFirst ? selectObj12 : selectObj22 : isFirst ? selectObj11 : selectObj21;
        ((RectPlacement)sign.Placement).SizeDelta = (isFirst ? Selection1 : Selection2).Card.SizeDelta;
        sign.Restart();
        UpdateChoice(who);
    }
}
