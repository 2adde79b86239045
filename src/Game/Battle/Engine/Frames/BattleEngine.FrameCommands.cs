using System;
using System.Buffers.Binary;
using System.Collections.Generic;

namespace DravGame;

// Carries out the commands that travel with the players' operations. Numbers in a command are little-endian, except those of the map mark. A command does
// nothing when the item, player or area that it names no longer exists.
public partial class BattleEngine
{
    public delegate void FrameCommandExec(int playerIndex, OutboundCommand param);

    /// <summary>Difficulty level of the AI that plays for an idle player.</summary>
    const int IdlePlayerAiLevel = 2;

    /// <summary>
    /// Greatest squared distance, in units of the world, from which a player can revive a team-mate. It is twice the distance at which the button for it appears,
    /// since both heroes may have moved on while the command was under way.
    /// </summary>
    static readonly VFixedPoint farthestHelp = VFixedPoint.Create(64);

    readonly Dictionary<byte, FrameCommandMeta> frameExecuters = [];

    void BindFrameCommands()
    {
        frameExecuters.Clear();
        Bind(FrameOpCode.ReviceCharacter, 0, OnFrameRevive);
        Bind(FrameOpCode.LoginOrLogout, 2, OnFrameAiLoginOut);
        Bind(FrameOpCode.AbortBattle, 0, OnFrameAbortBattle);
        Bind(FrameOpCode.NegativeBattle, 0, OnFrameNegativeBattle);
        Bind(FrameOpCode.SelectTalentBuff, 8, OnFrameSelectTalent);
        Bind(FrameOpCode.StartPickItem, 4, OnPickRuneStone);
        Bind(FrameOpCode.StopPickItem, 0, OnStopPickRuneStone);
        Bind(FrameOpCode.ActiveTrigger, 4, OnFrameActiveTrigger);
        Bind(FrameOpCode.OccupyTrigger, 4, OnFrameOccupyTrigger);
        Bind(FrameOpCode.UseItem, 1, OnUseItem);
        Bind(FrameOpCode.DropItem, 1, OnDropItem);
        Bind(FrameOpCode.ReviveTeamPlayer, 4, OnReviveTeamPlayer);
        Bind(FrameOpCode.StopReviveTeamPlayer, 0, OnStopReviveTeamPlayer);
        Bind(FrameOpCode.SetMapMark, 4, OnSetMapMark);
        Bind(FrameOpCode.AbortSkill, 4, OnFrameAbortSkill);
        Bind(FrameOpCode.SetViewBagFlag, 1, OnFrameSetViewBagFlag);
    }

    void Bind(FrameOpCode code, int leastLength, FrameCommandExec exec)
    {
        if (!frameExecuters.TryAdd((byte)code, new FrameCommandMeta(code, leastLength, exec)))
            MDebug.LogError("Multi Frame Handler " + code);
    }

    void Execute(int playerIndex, OutboundCommand command)
    {
        if (!frameExecuters.TryGetValue((byte)command.Command, out var meta) || command.ParamBytes.Length < meta.LeastLength) return;
        try
        {
            meta.Exec(playerIndex, command);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    void OnFrameRevive(int playerIndex, OutboundCommand param) => CharacterMgr.RevivePlayer(playerIndex);

    /// <summary>
    /// Hands a hero to the AI, or back to its player. The command's first byte is the level of the AI. Its second byte is 0 for the AI, else the player takes
    /// over.
    /// </summary>
    void OnFrameAiLoginOut(int playerIndex, OutboundCommand param)
    {
        if (Info.MaxPlayers >= 2 && GetPlayerCharacter(playerIndex) is { } hero) HandOver(hero, param.ParamBytes[1] == 0, param.ParamBytes[0]);
    }

    /// <summary>Hands a hero to the AI, or back to its player, also for the time after a charm.</summary>
    static void HandOver(Character hero, bool isToComputer, int aiLevel)
    {
        BtAIManager.Instance.DealAICharacter(hero, isToComputer, AIType.HangUpAI, aiLevel);
        hero.GetBuffState<CharmState>(CharacterStateType.Charm)!.IsAIAfterwards = isToComputer;
    }

    /// <summary>Handles the server's report that a player has left for good.</summary>
    void OnFrameAbortBattle(int playerIndex, OutboundCommand param)
    {
        if (Info.Type != LevelType.Normal || GetPlayerInfo(playerIndex) is not { } player) return;
        player.IsAbort = true;
        if (player.PlayerID == Info.MainPlayerID) MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        else BattleEvents.BattleCrowdVerify.Trigger(player.PlayerID);
    }

    /// <summary>Handles the server's report that a player is idle: the AI takes over the player's hero.</summary>
    void OnFrameNegativeBattle(int playerIndex, OutboundCommand param)
    {
        if (GetPlayerCharacter(playerIndex) is { } hero) HandOver(hero, true, IdlePlayerAiLevel);
        BattleEvents.PlayerNegativeAFK.Trigger(playerIndex);
    }

    /// <summary>Gives a hero the talent that its player has chosen. The lowest byte is the level, the rest the id of the talent's buff.</summary>
    void OnFrameSelectTalent(int playerIndex, OutboundCommand param)
    {
        long choice = BinaryPrimitives.ReadInt64LittleEndian(param.ParamBytes);
        GetPlayerCharacter(playerIndex)?.SkillComp?.FireLevelTalent((int)(choice & 255), (int)(choice >> 8));
    }

    /// <summary>Starts to pick up an item within the hero's reach. A modified client may name any item of the map.</summary>
    void OnPickRuneStone(int playerIndex, OutboundCommand param)
    {
        if (GetPlayerCharacter(playerIndex) is { } hero && ItemMgr.GetItemByUniqueId(Number(param)) is { } item && item.IsInAbsorbCircle(hero))
            BattleUtilities.StartPickupItem(this, playerIndex, item);
    }

    void OnStopPickRuneStone(int playerIndex, OutboundCommand param) => BattleUtilities.CancelPickupItem(this, playerIndex);

    void OnFrameActiveTrigger(int playerIndex, OutboundCommand param) =>
        GetPlayerCharacter(playerIndex)?.ActiveTrigger((uint)Number(param));

    void OnFrameOccupyTrigger(int playerIndex, OutboundCommand param) =>
        GetPlayerCharacter(playerIndex)?.StartOccupyTrigger((uint)Number(param));

    /// <summary>Uses an item. With a second byte, the item is put into the shortcut of that number instead.</summary>
    void OnUseItem(int playerIndex, OutboundCommand param)
    {
        byte[] slots = param.ParamBytes;
        if (slots.Length == 1) BattleUtilities.UseItem(this, playerIndex, slots[0]);
        else MapScript?.GetLogicComponent<GameLogicItemSystem>()?.SendShortcut(playerIndex, slots[0], slots[1]);
    }

    void OnDropItem(int playerIndex, OutboundCommand param) =>
        MapScript?.GetLogicComponent<GameLogicItemSystem>()?.DropItem(playerIndex, param.ParamBytes[0]);

    /// <summary>Starts to revive a team-mate nearby. A modified client may name one at the other end of the map.</summary>
    void OnReviveTeamPlayer(int playerIndex, OutboundCommand param)
    {
        if (GetPlayerCharacter(playerIndex) is { } helper && GetPlayerCharacter(Number(param)) is { } fallen
            && (fallen.Position - helper.Position).sqrMagnitude < farthestHelp) BattleUtilities.StartHelpingUp(this, playerIndex, fallen.PlayerIndex);
    }

    void OnStopReviveTeamPlayer(int playerIndex, OutboundCommand param) =>
        GetPlayerCharacter(playerIndex)?.RevivingTeamPlayer?.DyingComp?.StopBeRevive(false);

    void OnSetMapMark(int playerIndex, OutboundCommand param)
    {
        if (GetPlayerCharacter(playerIndex) is not { } character) return;
        if (character.Info.MapMark is null)
        {
            character.Info.MapMark = new CharacterMapMark();
            character.Info.MapMark.RoundColor();
        }
        character.Info.MapMark.Deserialize(param.ParamBytes);
        BattleEvents.SetMapMark.Trigger(character);
    }

    void OnFrameAbortSkill(int playerIndex, OutboundCommand param) =>
        GetPlayerCharacter(playerIndex)?.GetSkillByID(Number(param))?.Abort();

    void OnFrameSetViewBagFlag(int playerIndex, OutboundCommand param) =>
        GetPlayerCharacter(playerIndex)?.HudComp.CallSafely(static (hud, isOpen) => hud.ShowOpenBag(isOpen), param.ParamBytes[0] != 0);

    static int Number(OutboundCommand param) => BinaryPrimitives.ReadInt32LittleEndian(param.ParamBytes);
}
