using DravNet;

namespace DravGame;

/// <summary>A chat message for the panels that show it. A message without a player is a notice.</summary>
public sealed class ChatMessageItem(chat_message_toc msg)
{
    public long player_id = msg.player?.player_id ?? 0;
    public string name = msg.player?.name ?? "";
    public int facelook = msg.player?.facelook ?? 0;
    public int level = msg.player?.level ?? 0;
    public int channel = msg.channel;
    public string message = msg.message ?? "";
}
