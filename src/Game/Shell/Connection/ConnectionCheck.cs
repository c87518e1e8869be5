namespace Brindlefog;

/// <summary>Runs an action only if the server can be reached. Otherwise a popup stays open until it can.</summary>
public sealed class ConnectionCheck(IViews views, InternetConnection connection) : ViewModel
{
    ConnectionPopupUI.VM? popup;

    public async Task Check(Action? callback = null)
    {
        if (await connection.IsConnected())
        {
            callback?.Invoke();
            return;
        }
        if (popup is { } previous)
        {
            views.NavigateBack(previous);
            previous.Dispose();
        }
        popup = new ConnectionPopupUI.VM(views, connection, () =>
        {
            popup?.Dispose();
            popup = null;
            callback?.Invoke();
        });
        views.NavigateTo(popup);
    }

    protected override void onDispose() => popup?.Dispose();
}
