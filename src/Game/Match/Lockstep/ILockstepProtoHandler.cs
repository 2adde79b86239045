using DravNet;

namespace DravGame;

/// <summary>Handles the messages of the battle server about frames.</summary>
public interface ILockstepProtoHandler
{
    void OnReceiveStartBattle(MsgObject? msg);
    void OnReceiveEnterBattle(MsgObject msg);
    void OnReceiveEnterBattleFrames(MsgObject msg);
    void OnRecevedLockstepFrame(MsgObject msg);
}

/// <summary>Ignores the messages of the battle server: used between matches and in matches without a server.</summary>
public sealed class EmptyLockstepProtoHandler : ILockstepProtoHandler
{
    public void OnReceiveStartBattle(MsgObject? msg) { }
    public void OnReceiveEnterBattle(MsgObject msg) { }
    public void OnReceiveEnterBattleFrames(MsgObject msg) { }
    public void OnRecevedLockstepFrame(MsgObject msg) { }
}
