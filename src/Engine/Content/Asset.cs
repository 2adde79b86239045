namespace Engine.Content;

/// <summary>Something that was loaded: a text, a texture, a mesh, a clip.</summary>
public abstract class Asset : Destroyable
{
    /// <summary>Memory that the asset's pixels, samples, points or bytes take, in bytes; 0 for assets that have none of these.</summary>
    public virtual long MemorySize => 0;

    private protected override void End() => IsDestroyed = true;
}

public sealed class TextAsset : Asset
{
    public TextAsset(string name, byte[] bytes)
    {
        Name = name;
        Bytes = bytes;
    }

    public byte[] Bytes { get; }
    public override long MemorySize => Bytes.Length;

    /// <summary>The file's content decoded as UTF-8, without a byte order mark.</summary>
    public string Text
    {
        get
        {
            int start = Bytes is [0xEF, 0xBB, 0xBF, ..] ? 3 : 0;
            return System.Text.Encoding.UTF8.GetString(Bytes, start, Bytes.Length - start);
        }
    }
}
