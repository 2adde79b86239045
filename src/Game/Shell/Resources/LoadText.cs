using System.Text;
using Engine.Content;

namespace DravGame.Framework;

/// <summary>A text asset that was read from a file of its own, not from the built-in store of assets.</summary>
public sealed class LoadText : Asset
{
    public LoadText(string text) => (this.text, bytes) = (text, Encoding.UTF8.GetBytes(text));
    public LoadText(byte[] bytes) => (text, this.bytes) = (Encoding.UTF8.GetString(bytes), bytes);

    public string text { get; }
    public byte[] bytes { get; }
}
