using Engine.Ui;

namespace DravGame.UI;

/// <summary>Elements that describe one of the two talents of a level.</summary>
[Saved]
public sealed class UITalentChoice
{
    public Text TextDetail = null!;
    public SceneObject? FxSelected;
}

/// <summary>Describes the talents of a level, in colours that tell which one the player has chosen.</summary>
public sealed class UITalentDetail : SceneComponent
{
    /// <summary>Used in place of the number of the chosen talent: the player has not unlocked the talents of this level yet.</summary>
    public const int Locked = -1;
    /// <summary>Used in place of the number of the chosen talent: the player still has to choose one of the level's two talents.</summary>
    public const int Open = 0;

    public Colour TextColorLocked = Colour.White, TextColorUnlocked = Colour.White, TextColorSelected = Colour.White, TextColorUnselected = Colour.White;

    public UITalentBrief Icon = null!;
    public UITalentChoice ChoiceA = new(), ChoiceB = new();

    [Saved] Text level = null!;

    /// <param name="selected">1 or 2 for the talent that was chosen, else <see cref="Locked"/> or <see cref="Open"/>.</param>
    public void Refresh(TableIOExp talentDef, TableItemInBattle itemDef, int selected)
    {
        SetTexts(talentDef);
        if (Icon.Icon is { } icon)
        {
            icon.Object.Active = selected != Locked;
            icon.Sprite = DravUIUtility.GetSpriteFromSheet(itemDef.Icon);
        }
        Show(ChoiceA, selected, 1);
        Show(ChoiceB, selected, 2);
    }

    public void SetTexts(TableIOExp talentDef)
    {
        level.Content = talentDef.Level.ToString();
        ChoiceA.TextDetail.Content = UIItemDetail.TalentText(talentDef.ChoiceBuffInfo1);
        ChoiceB.TextDetail.Content = UIItemDetail.TalentText(talentDef.ChoiceBuffInfo2);
    }

    public void SetLocked(UITalentChoice choice) => Paint(choice, TextColorLocked, false);
    public void SetUnlocked(UITalentChoice choice) => Paint(choice, TextColorUnlocked, false);
    public void SetSelected(UITalentChoice choice) => Paint(choice, TextColorSelected, true);
    public void SetUnselected(UITalentChoice choice) => Paint(choice, TextColorUnselected, false);

    void Show(UITalentChoice choice, int selected, int number)
    {
        if (selected == Locked) SetLocked(choice);
        else if (selected == Open) SetUnlocked(choice);
        else if (selected == number) SetSelected(choice);
        else SetUnselected(choice);
    }

    static void Paint(UITalentChoice choice, Colour colour, bool isSelected)
    {
        choice.TextDetail.Colour = colour;
        choice.FxSelected.Live()?.Active = isSelected;
    }
}
