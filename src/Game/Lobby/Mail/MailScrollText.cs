using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Fits the view of a letter to its text: the attachments and buttons move down with a long text. A text may begin with a picture:
/// "MailImage_Sheet_sprite∷", followed by the text itself.
/// </summary>
public sealed class MailScrollText : SceneComponent
{
    const string ImageHead = "MailImage", ImageEnd = "∷";
    const float LongText = 600, RewardAbove = 175, KeysAbove = 80;
    const int RoomBelow = 10, RoomForImage = 7;

    /// <summary>Attachments of the letter, shown below its text.</summary>
    public RectPlacement GameObj_Reward = null!;
    public RectPlacement Button_Get = null!, Button_Delete = null!;

    /// <summary>Elements of the letter that move to make room for its picture.</summary>
    public List<RectPlacement> GameObj_Center = [];

    /// <summary>The area in which the letter's text is shown.</summary>
    public RectPlacement Rect_DetailText = null!;

    public Image Image_Mail = null!;

    [NotSaved] public Vec3 Vector3_GameObj_Reward, Vector3_Button_Get, Vector3_Button_Delete;

    bool showImage;

    public override void OnCreated() => (Vector3_GameObj_Reward, Vector3_Button_Get, Vector3_Button_Delete) =
        (GameObj_Reward.AnchoredPosition3D, Button_Get.AnchoredPosition3D, Button_Delete.AnchoredPosition3D);

    /// <summary>Fits the view to the letter's text. Called after the text was set.</summary>
    public void FitMailText()
    {
        if (Object.Get<Text>() is not { } text) return;
        string content = text.Content;
        text.Content = content + new string('\n', RoomBelow);
        float height = text.PreferredHeight;
        Place(GameObj_Reward, height, RewardAbove, Vector3_GameObj_Reward);
        Place(Button_Get, height, KeysAbove, Vector3_Button_Get);
        Place(Button_Delete, height, KeysAbove, Vector3_Button_Delete);

        string image = "";
        if (content.StartsWith(ImageHead, StringComparison.Ordinal) && content.Split(ImageEnd) is [{ Length: > 9 } head, var letter, ..])
            (text.Content, image) = (letter, head[(ImageHead.Length + 1)..]);
        // Takes back the room for the previous letter's picture, which may have another height.
        FitMailImage("");
        if (image != "") FitMailImage(image);
    }

    /// <summary>Shows the letter's picture with this name and makes room for it. An empty name stands for no picture.</summary>
    public void FitMailImage(string name)
    {
        bool isShown = name != "";
        if (isShown)
        {
            Image_Mail.Sprite = DravUIUtility.GetSpriteFromSheet(name);
            Image_Mail.Draws = Image_Mail.Sprite is not null;
            Image_Mail.SetNativeSize();
        }
        Image_Mail.Object.Active = isShown;
        if (isShown == showImage) return;
        showImage = isShown;
        float way = isShown ? -Image_Mail.PreferredHeight : Image_Mail.PreferredHeight;
        foreach (RectPlacement part in GameObj_Center) part.LocalPosition += new Vec3(0, way, 0);
        Rect_DetailText.OffsetMax += new Vec2(0, way);
        if (isShown && Object.Get<Text>() is { } text) text.Content += new string('\n', RoomForImage);
    }

    void Place(RectPlacement part, float height, float above, Vec3 home)
    {
        bool movesAlong = height > LongText;
        part.SetParent(movesAlong ? Placement : Rect_DetailText.Parent, false);
        part.AnchoredPosition3D = movesAlong ? new Vec3(0, above - height * 0.5f, 0) : home;
    }
}
