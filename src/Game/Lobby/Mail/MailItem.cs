using System.Collections.Generic;
using System.Globalization;
using DravGame.Framework;
using DravNet;

namespace DravGame;

public enum MAIL_TYPE { MAIL_FRIEND = 1, MAIL_SYSTEM = 2 }

/// <summary>A letter as the lobby shows it.</summary>
public sealed class MailItem
{
    const int Hour = 3600, Day = 24 * Hour;

    public int m_mailID;
    public MAIL_TYPE mailType;
    public int m_senderID;
    public string m_senderName;
    public string m_title;
    public string m_content;

    /// <summary>Day on which the letter was sent, as year-month-day in numbers.</summary>
    public string m_Create_time;

    /// <summary>Time at which the letter was sent, in seconds since 1970.</summary>
    public int m_Create_Intime;

    public int m_exp, m_gold, m_ticket;
    public bool m_read;

    /// <summary>True when the attachments have been taken.</summary>
    public bool m_received;

    /// <summary>Time left until the letter is deleted, as a text in days and hours.</summary>
    public string m_surplus_time;

    /// <summary>Ids of the attached items with their counts.</summary>
    public List<KeyValuePair<int, int>> m_Reward;

    public MailItem(pb_mail mail)
    {
        (m_mailID, mailType, m_senderID, m_Create_Intime) = (mail.mail_id, (MAIL_TYPE)mail.type, mail.sender_id, mail.create_time);
        (m_senderName, m_title, m_content) = (mail.sender_name ?? "", mail.title ?? "", mail.content ?? "");
        m_Create_time = TimeUtils.CurrentDateTime(mail.create_time).ToString("yyyy-M-d", CultureInfo.InvariantCulture);
        (m_exp, m_gold, m_ticket, m_read, m_received) = (mail.exp, mail.gold, mail.ticket, mail.is_read, mail.is_receive);
        int left = mail.surplus_time, hours = left / Hour % 24;
        m_surplus_time = (left >= Day ? left / Day + StringMgr.GetWord("天") : "") + hours + StringMgr.GetWord("小时");
        m_Reward = mail.items.ConvertAll(static item => KeyValuePair.Create(item.item_id, item.number));
    }

    /// <summary>True when there is an attachment to take. Experience alone does not count as one.</summary>
    internal bool HasAttachment => !m_received && (m_Reward.Count > 0 || m_gold >= 1 || m_ticket >= 1);
}
