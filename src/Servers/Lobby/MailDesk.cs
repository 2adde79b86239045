using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Delivers letters to players, and pays the gold that comes with them. Each letter is kept for a month.</summary>
sealed class MailDesk : Desk
{
    /// <summary>Text id of the title of the letter that welcomes a new player. The text of the letter has the next id.</summary>
    public const int Welcome = 10330;

    /// <summary>Text id of the title of the letter about a new friend. The text of the letter has the next id.</summary>
    public const int NewFriend = 10332;

    /// <summary>Text id of the last paragraph of the letter that welcomes a new player, which is left out when the game has no web page.</summary>
    const int MoreAboutUs = 10335;

    const int Month = 30 * 24 * 3600, MostLetters = 100, WelcomeGold = 100;

    public MailDesk(LocalLobby lobby) : base(lobby)
    {
        On<get_mail_list_tos>(OpCode.REQ_GET_MAIL_LIST_TOS, (player, wish) => player.Send(OpCode.REP_GET_MAIL_LIST_TOC, ListOf(player, wish.type)));
        On<read_mail_tos>(OpCode.REQ_READ_MAIL_TOS, (player, wish) =>
        {
            if (Find(player, wish.mail_id) is not { } letter) return;
            letter.is_read = true;
            Lobby.Save();
            player.Send(OpCode.REP_READ_MAIL_TOC, new read_mail_toc { mail_id = letter.mail_id });
        });
        On<get_mail_attachment_tos>(OpCode.REQ_GET_MAIL_ATTACHMENT_TOS, (player, wish) => Take(player, wish.mail_id));
        On<del_mail_tos>(OpCode.REQ_DEL_MAIL_TOS, (player, wish) =>
        {
            player.Record.Letters.RemoveAll(letter => letter.mail_id == wish.mail_id);
            Lobby.Save();
            player.Send(OpCode.REP_DEL_MAIL_TOC, new del_mail_toc { mail_id = wish.mail_id });
        });
        lobby.Entered += player =>
        {
            if (player.Record.LastLetter > 0) return;
            string more = Deployment.Current.ShareAddress is { Length: > 0 } page
                ? "\n\n" + string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, MoreAboutUs), page) : "";
            Send(player, new pb_mail { type = (int)MAIL_TYPE.MAIL_SYSTEM, sender_name = "", gold = WelcomeGold }, Welcome, more);
        };
    }

    public void SendFromFriend(LocalPlayer friend, LocalPlayer to, int text) =>
        Send(to, new pb_mail { type = (int)MAIL_TYPE.MAIL_FRIEND, sender_id = (int)friend.Id, sender_name = friend.Name }, text);

    static int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Sends a letter. The oldest letter is deleted when the player has too many.</summary>
    void Send(LocalPlayer player, pb_mail letter, int text, string more = "")
    {
        letter.mail_id = ++player.Record.LastLetter;
        letter.title = StringMgr.GetStrByID(eStringTypeEnum.UI, text);
        letter.content = StringMgr.GetStrByID(eStringTypeEnum.UI, text + 1) + more;
        (letter.create_time, letter.surplus_time) = (Now, Month);
        player.Record.Letters.Add(letter);
        if (player.Record.Letters.Count > MostLetters) player.Record.Letters.RemoveAt(0);
        Lobby.Save();
        player.Send(OpCode.REP_RECEIVE_MAIL_TOC, new receive_mail_toc { mail = letter });
    }

    static get_mail_list_toc ListOf(LocalPlayer player, int type)
    {
        int now = Now;
        List<pb_mail> letters = player.Record.Letters;
        letters.RemoveAll(letter => letter.create_time + Month < now);
        foreach (pb_mail letter in letters) letter.surplus_time = letter.create_time + Month - now;
        var list = new get_mail_list_toc { type = type };
        list.mail_list.AddRange(letters.Where(letter => letter.type == type));
        return list;
    }

    static pb_mail? Find(LocalPlayer player, int id) => player.Record.Letters.Find(letter => letter.mail_id == id);

    /// <summary>Pays the gold that came with a letter, once.</summary>
    void Take(LocalPlayer player, int id)
    {
        if (Find(player, id) is not { } letter)
        {
            player.Refuse(Refusal.NothingToTake);
            return;
        }
        if (!letter.is_receive)
        {
            letter.is_receive = letter.is_read = true;
            player.Record.Gold = Sum(player.Record.Gold, letter.gold);
            Lobby.Save();
            player.SendCurrency();
            player.Send(OpCode.REP_READ_MAIL_TOC, new read_mail_toc { mail_id = id });
        }
        player.Send(OpCode.REP_GET_MAIL_ATTACHMENT_TOC, new get_mail_attachment_toc { mail_id = id });
    }
}
