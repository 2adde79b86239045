namespace DravGame;

/// <summary>A command that takes effect in the same frame on every client.</summary>
public sealed class OutboundCommand
{
    public FrameOpCode Command;

    /// <summary>Parameters of the command. Only the first 62 bytes are sent.</summary>
    public byte[] ParamBytes = [];

    public void CopyFrom(OutboundCommand other)
    {
        Command = other.Command;
        ParamBytes = other.ParamBytes.Length == 0 ? [] : (byte[])other.ParamBytes.Clone();
    }

    public static OutboundCommand Clone(OutboundCommand other)
    {
        var clone = new OutboundCommand();
        clone.CopyFrom(other);
        return clone;
    }
}
