using Engine.Ui;

namespace DravGame;

// A ring on the ground that shows how far the cargo is taken.
public sealed partial class SpotInfo
{
    [Saved] Image? redImage, blueImage, grayImage;

    /// <summary>Sets the share of the ring around the cargo, from 0 to 1, that each colour fills.</summary>
    public void UpdateImg(float red, float blue, float gray)
    {
        if (redImage is not null) redImage.FillAmount = red;
        if (blueImage is not null) blueImage.FillAmount = blue;
        if (grayImage is not null) grayImage.FillAmount = gray;
    }
}
