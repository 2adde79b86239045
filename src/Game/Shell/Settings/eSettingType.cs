namespace DravGame;

/// <summary>Each is a row of the device settings, which count from 1.</summary>
public enum eSettingType
{
    ST_BGM,
    ST_SE,
    ST_RENDER,
    ST_FPS_RATE,
    ST_HDMODE,
    ST_VIBRATE,
    ST_TAPIC,
    ST_SHOOT,
    ST_ASSIST_AIM_OPEN,
    ST_JOYSTICK_POS,
    ST_ISAIM_NOHERO,
    ST_DRAG_SENSIBILITY,
}
