using System;

namespace DravNet;

/// <summary>Connects a kind of message with its handler. The kind follows from the name of the record: get_mail_list_toc is REP_GET_MAIL_LIST_TOC.</summary>
public sealed class Route
{
    readonly OpCode code;
    readonly MsgDispatcher.MsgCallback handler;
    readonly bool isOfBattle;

    Route(OpCode code, MsgDispatcher.MsgCallback handler, bool isOfBattle) => (this.code, this.handler, this.isOfBattle) = (code, handler, isOfBattle);

    public static Route On<T>(Action<T> handler) =>
        On(Enum.Parse<OpCode>($"REP_{typeof(T).Name.ToUpperInvariant()}"), message => handler(ProtoUtil.DeserializeProto<T>(message)));

    /// <summary>Creates a route for a handler that takes the undecoded message.</summary>
    public static Route On(OpCode code, MsgDispatcher.MsgCallback handler) => new(code, handler, isOfBattle: false);

    /// <summary>Creates a route for a message of the battle server, which is passed on undecoded.</summary>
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

    /// <summary>Removes all handlers of the message, also those of scripts.</summary>
    public void CloseForAll() => NetManager.UnregistTcpMsg(code);

    /// <summary>Calls the handler of this route if the message is of the route's kind.</summary>
    public void Hear(MsgObject message)
    {
        if (message.msgID == code) handler(message);
    }
}
