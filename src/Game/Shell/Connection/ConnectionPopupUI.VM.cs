namespace Brindlefog;

public sealed partial class ConnectionPopupUI
{
    /// <summary>Closing it checks the connection again. It stays open until the server answers.</summary>
    [VMView<ConnectionPopupUI>(IsOverlay = true)]
    public sealed class VM(IViews views, InternetConnection connection, Action connected) : ViewModel
    {
        /// <summary>True while the connection is being checked.</summary>
        public bool IsClosing { get; private set => setProperty(ref field, value); }

        public override void Close() => TryToClose().Forget();

        async Task TryToClose()
        {
            if (IsClosing)
                return;
            IsClosing = true;
            var isConnected = await connection.IsConnected();
            IsClosing = false;
            if (!isConnected || IsDisposed)
                return;
            views.NavigateBack(this);
            connected();
        }
    }
}
