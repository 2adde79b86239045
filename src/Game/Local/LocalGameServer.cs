using System.Collections.Generic;
using System.Linq;
using DravNet;
using Engine.Platform;

namespace DravGame;

/// <summary>
/// Answers in the place of a game server, so that one player alone can sign in and play against computer heroes. It keeps the player's
/// name; all heroes are the player's.
/// </summary>
sealed class LocalGameServer : IConnection
{
    const string NameKey = "LocalPlayerName";
    const int HeroLevel = 5, Playable = 1, TeachingDone = 10000, OfflineMatch = 20001;

    readonly Queue<MsgObject> answers = new();

    public bool IsConnected() => true;
    public void Update(float deltaTime) { }
    public MsgObject? GetMsg() => answers.TryDequeue(out MsgObject? answer) ? answer : null;

    public void SendMessage(OpCode ID, byte[] data, bool isReliable)
    {
        switch (ID)
        {
            case OpCode.REQ_ACCOUNT_LOGIN_TOS: Answer(OpCode.REP_ACCOUNT_LOGIN_TOC, new account_login_toc { role = Role(Name) }); break;
            case OpCode.REQ_CREATE_ROLE_TOS:
                string name = ProtoUtil.DeserializeProto<create_role_tos>(data).name;
                Preferences.SetText(NameKey, name);
                Answer(OpCode.REP_CREATE_ROLE_TOC, new create_role_toc { role = Role(name) });
                break;
            case OpCode.REQ_ENTER_GAME_TOS: Answer(OpCode.REP_ENTER_GAME_TOC, new enter_game_toc()); break;
            case OpCode.REQ_CLIENT_EVENT_TOS when ProtoUtil.DeserializeProto<client_event_tos>(data).event_id == OfflineMatch:
                Answer(OpCode.REP_CLIENT_EVENT_TOC, new client_event_toc { event_id = OfflineMatch });
                break;
            case OpCode.REQ_PLAYER_LOGOUT_TOS: Answer(OpCode.REP_PLAYER_LOGOUT_TOC, new player_logout_toc()); break;
        }
    }

    /// <summary>By chance at first.</summary>
    static string Name
    {
        get
        {
            if (Preferences.GetText(NameKey) is { Length: > 0 } known) return known;
            string name = StringMgr.GetStrByID(eStringTypeEnum.PlayerName, Chance.Range(1, 301));
            Preferences.SetText(NameKey, name);
            return name;
        }
    }

    static pb_player Role(string name)
    {
        var role = new pb_player
        {
            player_id = 1, name = name, facelook = 1, level = 1, stage = TeachingDone,
            currency_info = new pb_currency_info(), daily_data = new pb_daily_data(),
        };
        role.character_list.AddRange((TableCharacterScriptable.Get()?.GetAllData().Values ?? Enumerable.Empty<TableCharacter>())
            .Where(row => row.Type == Playable).Select(row => new pb_character_info { character_id = row.ID, level = HeroLevel }));
        return role;
    }

    void Answer<T>(OpCode id, T body)
    {
        byte[] bytes = ProtoUtil.SerializeProto(body);
        answers.Enqueue(MsgObject.Create(id, bytes, 0, bytes.Length));
    }
}
