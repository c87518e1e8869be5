namespace Brindlefog;

/// <summary>Lets something happen only while the server can be reached. Until then a popup keeps the player company.</summary>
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
        if (popup is { } former)
        {
            views.NavigateBack(former);
            former.Dispose();
        }
        var shown = popup = new ConnectionPopupUI.VM(views, connection, () =>
        {
            popup?.Dispose();
            popup = null;
            callback?.Invoke();
        });
        views.NavigateTo(shown);
    }

    protected override void onDispose() => popup?.Dispose();
}
