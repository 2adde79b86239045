using DravGame.Framework;
using Engine.Visuals;

namespace DravGame;

/// <summary>Computes where debug views draw their entries, in pixels from the upper left corner.</summary>
public sealed class GuiCtrl : Singleton<GuiCtrl>
{
    const float ReferenceWidth = 960, ReferenceHeight = 640;

    public int MENU_W { get; private set; }
    public int MENU_H { get; private set; }

    /// <summary>Horizontal distance between two entries of a debug view, in pixels.</summary>
    public int MENU_DISX { get; private set; }
    /// <summary>Vertical distance between two entries of a debug view, in pixels.</summary>
    public int MENU_DISY { get; private set; }

    /// <summary>X of the leftmost entry of a debug view, in pixels.</summary>
    public int MENU_LX { get; private set; }
    /// <summary>X of the rightmost entry of a debug view, in pixels.</summary>
    public int MENU_RX { get; private set; }
    /// <summary>Y of the topmost entry of a debug view, in pixels from the upper edge.</summary>
    public int MENU_UY { get; private set; }
    /// <summary>Y of the lowest entry of a debug view, in pixels from the upper edge.</summary>
    public int MENU_BY { get; private set; }

    public int GetLX(int i) => MENU_LX + i * MENU_DISX;
    public int GetRX(int i) => MENU_RX - i * MENU_DISX;
    public int GetUY(int i) => MENU_UY + i * MENU_DISY;
    public int GetBY(int i) => MENU_BY - i * MENU_DISY;

    /// <summary>Computes all positions of debug views for the current size of the window. Call it before their entries are drawn.</summary>
    public void LayoutMenu()
    {
        float sx = Screen.Width / ReferenceWidth, sy = Screen.Height / ReferenceHeight;
        MENU_W = (int)(sx * 100);
        MENU_H = (int)(sy * 40);
        MENU_LX = (int)(sx * 20);
        MENU_UY = (int)(sy * 20);
        MENU_DISX = MENU_W + MENU_LX;
        MENU_DISY = MENU_H + MENU_UY;
        MENU_RX = Screen.Width - MENU_W;
        MENU_BY = Screen.Height - MENU_DISY;
    }
}
