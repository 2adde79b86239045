using DravNet;

namespace DravGame;

/// <summary>Takes what the battle server says about frames.</summary>
public interface ILockstepProtoHandler
{
    void OnReceiveStartBattle(MsgObject? msg);
    void OnReceiveEnterBattle(MsgObject msg);
    void OnReceiveEnterBattleFrames(MsgObject msg);
    void OnRecevedLockstepFrame(MsgObject msg);
}

/// <summary>Listens between matches and in those without a server.</summary>
public sealed class EmptyLockstepProtoHandler : ILockstepProtoHandler
{
    public void OnReceiveStartBattle(MsgObject? msg) { }
    public void OnReceiveEnterBattle(MsgObject msg) { }
    public void OnReceiveEnterBattleFrames(MsgObject msg) { }
    public void OnRecevedLockstepFrame(MsgObject msg) { }
}
