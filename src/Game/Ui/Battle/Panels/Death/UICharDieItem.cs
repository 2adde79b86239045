using System.Linq;
using Engine.Ui;

using static DravGame.MainUI;

namespace DravGame;

/// <summary>A line that tells which character has killed which. Disappears by itself.</summary>
public sealed class UICharDieItem : SceneComponent
{
    /// <summary>Colours of a character's name in a line about a kill.</summary>
    [Saved]
    public sealed class ShowParam
    {
        public Colour enemyCol = Colour.White, teammateCol = Colour.White;
    }

    /// <summary>Greatest length of a name: two longer ones would reach the clock in the middle of the screen.</summary>
    const int LongestName = 10;

    public ShowParam KillerParam = new(), VictimParam = new();

    /// <summary>Seconds until the line about a kill disappears.</summary>
    [NotSaved] public float ExistTime;

    public void Show(in UICharDieNotice.MsgData line)
    {
        bool isSingle = line.type is UICharDieNotice.MsgType.OnlyVictim or UICharDieNotice.MsgType.Cheat_OnlyVictim;
        SceneObject two = Placement.Find("Msg_Two")!.Object, single = Placement.Find("Msg_Single")!.Object;
        (two.Active, single.Active) = (!isSingle, isSingle);
        if (!isSingle)
        {
            ShowFaces(line);
            Write(two, "name_killer", line.killer, line.cheatKillerName, KillerParam);
        }
        Write(isSingle ? single : two, "name_victim", line.victim, line.cheatVictimName, VictimParam);
        ExistTime = line.duration;
        Placement.Index = Placement.Parent!.Children.Count - 1;
        Object.Active = true;
    }

    public override void OnFrame()
    {
        ExistTime -= LockstepManager.CountdownStep;
        if (ExistTime < 0) Object.Active = false;
    }

    void ShowFaces(in UICharDieNotice.MsgData line) => Object.Get<UIKillNotice>()?.ShowNotice(new KillNoticeInfo
    {
        TypeKillerBg = SideOf(line.killer),
        TypeVictimBg = SideOf(line.victim),
        AvatarKiller = line.killer?.Info.Avatar ?? FaceFor(line.cheatKillerName),
        AvatarVictim = line.victim?.Info.Avatar ?? FaceFor(line.cheatVictimName),
        NameKiller = line.killer?.CharacterName ?? line.cheatKillerName ?? "",
        NameVictim = line.victim?.CharacterName ?? line.cheatVictimName ?? "",
    });

    /// <summary>Chooses a face for a phantom: a simulated player, of whom only the name exists. The same name always gets the same face.</summary>
    static string FaceFor(string? name)
    {
        TableCharacter[] heroes = [.. TableCharacterScriptable.Heroes];
        if (string.IsNullOrEmpty(name) || heroes.Length == 0) return "";
        return TableSkinScriptable.Get()?.GetData(heroes[name.Sum(static letter => letter) % heroes.Length].OriginalSkinID)?.Avatar ?? "";
    }

    static SelectBgType SideOf(Character? character) =>
        character is null ? SelectBgType.Select_Enemy
        : character.IsMainChar ? SelectBgType.Select_Self
        : character.IsFocuesedCharCamp() ? SelectBgType.Select_Our
        : SelectBgType.Select_Enemy;

    static void Write(SceneObject message, string label, Character? character, string? simulated, ShowParam colours)
    {
        if (message.Placement.Find(label)?.Object.Get<Text>() is not { } text) return;
        text.Content = DravUIUtility.Shortened(character?.CharacterName ?? simulated ?? "", LongestName);
        if (character is null) text.Colour = colours.enemyCol;
        else if (BattleEngine.Current is not { } engine) MDebug.LogError("Engine is Null!");
        else text.Colour = engine.GetFocusedCharacter()?.Camp == character.Camp ? colours.teammateCol : colours.enemyCol;
    }
}
