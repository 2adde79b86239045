using System;

namespace DravGame;

// For scripts that ask the account service to tell them more. Methods bear the names of the phone's own side.

/// <summary>Hears how many answers of customer service wait for the player.</summary>
public sealed class ZendraSDKCustimerServiceListener
{
    public event Action<int>? onReceiveNotificationEvent;

    public void onReceiveNotification(int messageCount) => onReceiveNotificationEvent?.Invoke(messageCount);
}

/// <summary>Hears what the player did when he was asked to rate the game.</summary>
public sealed class ZendraSDKRateActionListener
{
    public event Action<int>? onRateActionEvent;

    public void onAction(int action, object? extra) => onRateActionEvent?.Invoke(action);
}
