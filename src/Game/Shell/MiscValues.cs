using System.Collections.Generic;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>Numeric attributes of the account, which the server sends as pairs of key and value.</summary>
public static class MiscValues
{
    static readonly Dictionary<int, int> records = new();

    static MiscValues() => StaticState.OnReset(ClearAll);

    public static int Get(int type, int defaultValue) => records.GetValueOrDefault(type, defaultValue);
    public static int Get(MiscValueType type, int defaultValue) => Get((int)type, defaultValue);

    public static void Set(int type, int value) => records[type] = value;
    public static void Set(MiscValueType type, int value) => Set((int)type, value);

    public static void Clear(int type) => records.Remove(type);
    public static void Clear(MiscValueType type) => Clear((int)type);

    public static void ClearAll() => records.Clear();

    /// <summary>Reports to the game server an event that only the client can notice.</summary>
    public static void ReportClientEvent(int eventId) =>
        NetManager.TcpSend(OpCode.REQ_CLIENT_EVENT_TOS, ProtoUtil.SerializeProto(new client_event_tos { event_id = eventId }));
}
