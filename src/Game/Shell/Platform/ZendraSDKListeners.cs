using System;

namespace DravGame;

// Listeners that scripts can register with the account service. Methods have the names that the phone's native side calls.

/// <summary>Notified of the number of unread replies from customer service.</summary>
public sealed class ZendraSDKCustimerServiceListener
{
    public event Action<int>? onReceiveNotificationEvent;

    public void onReceiveNotification(int messageCount) => onReceiveNotificationEvent?.Invoke(messageCount);
}

/// <summary>Notified of the player's choice in the dialog that asks to rate the game.</summary>
public sealed class ZendraSDKRateActionListener
{
    public event Action<int>? onRateActionEvent;

    public void onAction(int action, object? extra) => onRateActionEvent?.Invoke(action);
}
