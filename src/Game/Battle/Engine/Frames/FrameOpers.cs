using System.Collections.Generic;

namespace DravGame;

/// <summary>One numbered frame with the operations of the players, often without any.</summary>
public sealed class FrameOpers(CommonPool<PlayerOper>? poolPlayerOp) : IRecyclable
{
    const int HeaderBytes = 6;

    public FrameOpers() : this(null) { }

    /// <summary>Number of the frame, counted from 1.</summary>
    public int FrameNum;

    public readonly List<PlayerOper> PlayerOps = [];

    public bool IsEmpty() => PlayerOps.Count == 0;

    /// <summary>Largest size that the serialised frame can have, in bytes.</summary>
    public int MostBytes => HeaderBytes + PlayerOps.Count * PlayerOper.MostBytes;

    public void OnSpawn() { }

    /// <summary>Clears the frame and returns its operations to their pool.</summary>
    public void OnRecycle()
    {
        FrameNum = 0;
        if (poolPlayerOp is not null)
        {
            for (int i = 0; i < PlayerOps.Count; i++) poolPlayerOp.Recycle(PlayerOps[i]);
        }
        PlayerOps.Clear();
    }

    public void Serialize(RecyclableStreamWriter writer)
    {
        writer.Write(FrameNum);
        writer.Write((ushort)PlayerOps.Count);
        for (int i = 0; i < PlayerOps.Count; i++)
        {
            writer.Write(PlayerOps[i].Index);
            PlayerOps[i].Serialize(writer);
        }
    }

    /// <summary>Reads a frame. False when the data ends too early: such a frame must not be played.</summary>
    public bool Deserialize(RecyclableStreamReader reader)
    {
        if (reader.LeftSize < HeaderBytes) return false;
        FrameNum = reader.ReadInt32();
        for (int left = reader.ReadUInt16(); left > 0; left--)
        {
            PlayerOper oper = poolPlayerOp?.Spawn() ?? new PlayerOper();
            PlayerOps.Add(oper);
            if (!oper.Deserialize(reader)) return false;
        }
        return true;
    }
}
