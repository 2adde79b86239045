using System;

namespace DravNet;

/// <summary>A message of the servers, and who hears it. The name of its record tells which one it is: get_mail_list_toc is REP_GET_MAIL_LIST_TOC.</summary>
public sealed class Route
{
    readonly OpCode code;
    readonly MsgDispatcher.MsgCallback handler;
    readonly bool isOfBattle;

    Route(OpCode code, MsgDispatcher.MsgCallback handler, bool isOfBattle) => (this.code, this.handler, this.isOfBattle) = (code, handler, isOfBattle);

    public static Route On<T>(Action<T> handler) =>
        On(Enum.Parse<OpCode>($"REP_{typeof(T).Name.ToUpperInvariant()}"), message => handler(ProtoUtil.DeserializeProto<T>(message)));

    /// <summary>For handlers that take the undecoded message.</summary>
    public static Route On(OpCode code, MsgDispatcher.MsgCallback handler) => new(code, handler, isOfBattle: false);

    /// <summary>From the battle server, whose frames are read without a record.</summary>
    public static Route OnBattle(OpCode code, MsgDispatcher.MsgCallback handler) => new(code, handler, isOfBattle: true);

    public void Open()
    {
        if (isOfBattle) NetManager.RegistUdpMsg(code, handler);
        else NetManager.RegistTcpMsg(code, handler);
    }

    public void Close()
    {
        if (isOfBattle) NetManager.UnregistUdpMsg(code, handler);
        else NetManager.UnregistTcpMsg(code, handler);
    }

    /// <summary>For everybody who hears the message, scripts too.</summary>
    public void CloseForAll() => NetManager.UnregistTcpMsg(code);

    /// <summary>Ignores all other messages.</summary>
    public void Hear(MsgObject message)
    {
        if (message.msgID == code) handler(message);
    }
}
