/*
 * Finds the provider of a data type through ServiceManager, then reads its value or manages a
 * subscription to its changes. Reading needs only an IPlayerDataProvider, but subscribing needs an
 * INotifyPlayerDataProvider, so data can be readable and still refuse subscriptions. A
 * subscription ends when its handle is disposed or the same callback is passed to
 * UnsubscribeNotification.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brindlefog;

/// <summary>Gets data about the player from whichever service provides it.</summary>
public static class PlayerDataUtility
{
    public static bool TryGetData<T>([MaybeNullWhen(false)] out T value) where T : IPlayerData
    {
        var hasProvider = ServiceManager.HasService<IPlayerDataProvider<T>>();
        value = hasProvider ? ServiceManager.GetService<IPlayerDataProvider<T>>().Value : default;
        return hasProvider;
    }

    /// <exception cref="InvalidOperationException">No service provides it.</exception>
    public static T GetRequiredData<T>() where T : IPlayerData =>
        TryGetData<T>(out var value) ? value : throw new InvalidOperationException($"Failed to find player data provider service for {typeof(T).Name}");

    /// <returns>False if no service provides it.</returns>
    public static bool TrySubscribeNotification<T>(Action<T> callback, out IDisposable? subscriptionHandle, bool immediateInvoke = false) where T : IPlayerData
    {
        ArgumentNullException.ThrowIfNull(callback);
        subscriptionHandle = null;
        if (!ServiceManager.HasService<INotifyPlayerDataProvider<T>>())
            return false;
        var provider = ServiceManager.GetService<INotifyPlayerDataProvider<T>>();
        provider.ValueChanged += callback;
        // Runs before the handle is created, so the callback can't use the handle to unsubscribe
        // during this first call.
        if (immediateInvoke)
            callback(provider.Value);
        subscriptionHandle = new NotifySubscriptionHandle<T>(provider, callback);
        return true;
    }

    public static bool TrySubscribeNotification<T>(Action<T> callback, bool immediateInvoke = false) where T : IPlayerData =>
        TrySubscribeNotification(callback, out _, immediateInvoke);

    public static void UnsubscribeNotification<T>(Action<T> callback) where T : IPlayerData
    {
        ArgumentNullException.ThrowIfNull(callback);
        if (ServiceManager.HasService<INotifyPlayerDataProvider<T>>())
            ServiceManager.GetService<INotifyPlayerDataProvider<T>>().ValueChanged -= callback;
    }

    /// <summary>
    /// Keeps the provider itself, so disposing works even after the provider was unregistered.
    /// </summary>
    sealed class NotifySubscriptionHandle<T>(INotifyPlayerDataProvider<T> provider, Action<T> callback) : IDisposable where T : IPlayerData
    {
        bool isDisposed;

        public void Dispose()
        {
            // Removing a callback takes away one matching entry. Without this check, a second
            // Dispose could end another subscription of the same callback.
            if (isDisposed)
                return;
            isDisposed = true;
            provider.ValueChanged -= callback;
        }
    }
}
