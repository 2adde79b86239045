/*
 * Tells buff icons that count down from static ones.
 */
namespace DravGame;

public enum BuffIconShowType
{
    CountDown,
    Static,
}
