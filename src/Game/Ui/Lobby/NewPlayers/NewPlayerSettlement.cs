using Engine.Ui;

namespace DravGame;

/// <summary>The reward panel when a lesson is over. Its script says what the player gets, and then lets it be shown.</summary>
public sealed class NewPlayerSettlement : SceneComponent
{
    public int PlayerExp, HeroExp, GainGold;

    /// <summary>The text that stands in place of the experience.</summary>
    public string PlayerStr = "";

    public void SetDataToSettle()
    {
        SettlementSystem result = SettlementSystem.Instance;
        (result.BattleResultAddExp, result.PlayerGeniusValue, result.BattleResultAddGold) = (PlayerExp, HeroExp, GainGold);
        Text text = Placement.Find("Center/Text_NewPlayer")!.Object.Get<Text>()!;
        text.Content = PlayerStr;
        text.Object.Active = true;
        Placement.Find("Center/Grid_02")!.Object.Active = false;
        Placement.Find("Center/Button_OK")!.Object.Get<Button>()!.OnClick.Add(static () => DravUIManager.Instance.SwitchToIntroScene());
    }
}
