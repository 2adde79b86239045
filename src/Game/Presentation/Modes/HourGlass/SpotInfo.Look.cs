using Engine.Ui;

namespace DravGame;

// A ring on the ground that tells how far the cargo is taken.
public sealed partial class SpotInfo
{
    [Saved] Image? redImage, blueImage, grayImage;

    /// <summary>Shares of the ring.</summary>
    public void UpdateImg(float red, float blue, float gray)
    {
        if (redImage is not null) redImage.FillAmount = red;
        if (blueImage is not null) blueImage.FillAmount = blue;
        if (grayImage is not null) grayImage.FillAmount = gray;
    }
}
