using System;
using System.Globalization;
using System.IO;
using System.Text;

namespace DravGame;

/// <summary>
/// A chat message in a match. It is sent as the number of its type and its text, such as "2:I go left". Records are reused: a caller of <see cref="Create"/>
/// returns the record with <see cref="GC"/>, and must not read it afterwards.
/// </summary>
public sealed class QuickChatItem
{
    public enum MsgType { None, QucikItem, CommonMsg, CenterMsg }

    const int LongestBytes = byte.MaxValue;

    static readonly CommonPool<QuickChatItem> Pool = CommonPool.CreatePool<QuickChatItem>(10);

    public MsgType Type;

    /// <summary>The text that the player has typed, or the id of a preset phrase.</summary>
    public string Content = "";

    bool CanBeSent => Type != MsgType.None && !string.IsNullOrEmpty(Content);

    public static QuickChatItem Create() => Pool.Spawn();

    public void GC()
    {
        (Type, Content) = (MsgType.None, "");
        Pool.Recycle(this);
    }

    /// <summary>The chat message as text; null when it is empty.</summary>
    public string? SerializeToStr()
    {
        if (CanBeSent) return string.Create(CultureInfo.InvariantCulture, $"{(byte)Type}:{Content}");
        Refuse(ToString());
        return null;
    }

    /// <summary>
    /// Reads the chat message from a text. A text without a colon changes nothing. A type that is no number becomes <see cref="MsgType.None"/>.
    /// </summary>
    public void DeserializedByStr(string info)
    {
        int colon = info?.IndexOf(':') ?? -1;
        if (colon < 0)
        {
            Refuse(info);
            return;
        }
        const NumberStyles number = NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite | NumberStyles.AllowLeadingSign;
        Type = byte.TryParse(info.AsSpan(0, colon), number, CultureInfo.InvariantCulture, out byte type) ? (MsgType)type : MsgType.None;
        Content = info![(colon + 1)..];
    }

    /// <summary>
    /// The chat message as bytes: type, length and text. A text of more than 255 bytes is cut off after a whole character. Null when the message is empty.
    /// </summary>
    public byte[]? Serialize()
    {
        if (!CanBeSent)
        {
            Refuse(ToString());
            return null;
        }
        byte[] text = Encoding.UTF8.GetBytes(Content);
        int length = text.Length;
        if (length > LongestBytes)
            for (length = LongestBytes; (text[length] & 0xC0) == 0x80;) length--;
        var form = new byte[length + 2];
        using var writer = RecyclableStreamWriter.Create(form);
        writer.Write((byte)Type);
        writer.Write((byte)length);
        writer.Write(text, 0, length);
        return form;
    }

    public void Deserialized(byte[] data)
    {
        using var reader = RecyclableStreamReader.Create(data);
        Type = (MsgType)reader.ReadByte();
        int length = reader.ReadByte();
        if (data.Length < length + 2) throw new EndOfStreamException($"A message of {length} bytes has only {data.Length - 2}");
        Content = Encoding.UTF8.GetString(reader.ReadBytes(length) ?? []);
    }

    public override string ToString() => $"QuickChatItem Type: {Type}, Content: {Content}";

    static void Refuse(string? what) => MDebug.LogError("Error Msg => " + what);
}
