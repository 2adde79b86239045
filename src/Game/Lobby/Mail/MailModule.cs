using System.Collections.Generic;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>Keeps copies of the player's letters, from the makers of the game and from friends. Scripts show them.</summary>
public sealed class MailModule : Singleton<MailModule>
{
    static readonly Comparer<MailItem> oldestFirst = Comparer<MailItem>.Create(static (a, b) => a.m_Create_Intime.CompareTo(b.m_Create_Intime));

    public List<MailItem> m_systemMailList = [];
    public List<MailItem> m_friendMailList = [];

    public void Clear()
    {
        m_systemMailList.Clear();
        m_friendMailList.Clear();
    }

    /// <summary>Does nothing, since lists are sorted when they come. Scripts call it.</summary>
    public void SortList(MAIL_TYPE type) { }

    public bool IsAllMailRead() => m_systemMailList.TrueForAll(static mail => mail.m_read);

    /// <summary>Returns whether any letter still has an attachment to take.</summary>
    public bool IsAllMailAttachment() => m_systemMailList.Exists(static mail => mail.HasAttachment);

    /// <summary>Requests the attachment of the first letter that has one. Each call takes only one.</summary>
    public void SendGetAllMailAttachment()
    {
        if (m_systemMailList.Find(static mail => mail.HasAttachment) is { } mail) Util.CallMethod("ProtoConst", "SendMailAttachment", [mail.m_mailID]);
    }

    public void UpdateUIInfo()
    {
        Notify();
        if (DravUIManager.Instance.IExistPanel("IntroUIPanel")) Util.CallMethod("IntroUICtrl", "OnRefreshGuide", []);
    }

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveGetMailList(MsgObject msg) => ReceiveGetMailList(ProtoUtil.DeserializeProto<get_mail_list_toc>(msg));
    public void ReceiveGetMail(MsgObject msg) => ReceiveGetMail(ProtoUtil.DeserializeProto<receive_mail_toc>(msg));
    public void ReceiveGetMailAttachment(MsgObject msg) => ReceiveGetMailAttachment(ProtoUtil.DeserializeProto<get_mail_attachment_toc>(msg));
    public void ReceiveReadMail(MsgObject msg) => ReceiveReadMail(ProtoUtil.DeserializeProto<read_mail_toc>(msg));
    public void ReceiveDelMail(MsgObject msg) => ReceiveDelMail(ProtoUtil.DeserializeProto<del_mail_toc>(msg));

    internal void ReceiveGetMailList(get_mail_list_toc reply)
    {
        if (ListOf((MAIL_TYPE)reply.type) is { } list)
        {
            list.Clear();
            list.AddRange(reply.mail_list.ConvertAll(static mail => new MailItem(mail)));
        }
        m_systemMailList.Sort(oldestFirst);
        UpdateUIInfo();
    }

    /// <summary>Adds a new letter to the list of letters from the makers of the game, or to that of letters from friends.</summary>
    internal void ReceiveGetMail(receive_mail_toc reply)
    {
        var mail = new MailItem(reply.mail);
        ListOf(mail.mailType)?.Add(mail);
        UpdateUIInfo();
    }

    internal void ReceiveGetMailAttachment(get_mail_attachment_toc reply)
    {
        if (Find(reply.mail_id) is { } mail)
        {
            mail.m_received = true;
            Util.CallMethod("MailCtrl", "GetMailAttachment", [mail]);
        }
        Notify();
    }

    internal void ReceiveReadMail(read_mail_toc reply)
    {
        if (Find(reply.mail_id) is not { } mail) return;
        mail.m_read = true;
        Notify();
    }

    internal void ReceiveDelMail(del_mail_toc reply)
    {
        if (Find(reply.mail_id) is { } mail)
        {
            Util.CallMethod("MailCtrl", "DelMail", []);
            if (!m_systemMailList.Remove(mail)) m_friendMailList.Remove(mail);
        }
        Notify();
    }

    MailItem? Find(int id) => m_systemMailList.Find(mail => mail.m_mailID == id) ?? m_friendMailList.Find(mail => mail.m_mailID == id);

    List<MailItem>? ListOf(MAIL_TYPE type) => type switch
    {
        MAIL_TYPE.MAIL_SYSTEM => m_systemMailList,
        MAIL_TYPE.MAIL_FRIEND => m_friendMailList,
        _ => null,
    };

    static void Notify() => MessageManager.ExecuteMessage(MessageLocal.MAIL_UPDATE);
}
