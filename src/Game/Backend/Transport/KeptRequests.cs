namespace Brindlefog;

/// <summary>
/// Requests that lie in the save until the server has said what became of them. Nobody pays for what it refuses, and nothing
/// counts twice because an answer got lost.
/// </summary>
/// <param name="kept">A part of the save.</param>
/// <param name="backend">Who sends them.</param>
/// <param name="refund">Gives back what was paid.</param>
/// <param name="save">Called when something is decided that was paid for.</param>
public sealed class KeptRequests(List<KeptRequest> kept, PalomirBackend backend, Action<CurrencyData> refund, Action save)
{
    readonly HashSet<KeptRequest> underWay = [];

    /// <summary>Whether something is still to be sent again.</summary>
    public bool AreWaiting => kept.Count > underWay.Count;

    /// <returns>An answer that <see cref="BaseResponse.IsUndecided"/> when the server couldn't be asked; the request goes out again.</returns>
    public Task<T> Send<T>(KeptRequest request) where T : BaseResponse, new()
    {
        kept.Add(request);
        if (request.Paid is not null)
            save();
        return Ask<T>(request);
    }

    /// <summary>In their order, as far as the server answers.</summary>
    public async Task SendAgain()
    {
        while (kept.Find(request => !underWay.Contains(request)) is { } next)
        {
            if ((await Ask<SecureResponse>(next)).IsUndecided)
                return;
        }
    }

    async Task<T> Ask<T>(KeptRequest request) where T : BaseResponse, new()
    {
        underWay.Add(request);
        try
        {
            var answer = await backend.Send<T>(request);
            if (!answer.IsUndecided)
                Close(request, answer.IsSuccess || answer.IsUnreadable);
            return answer;
        }
        finally
        {
            underWay.Remove(request);
        }
    }

    /// <summary>In one step, so that no save knows only half of it.</summary>
    void Close(KeptRequest request, bool isDone)
    {
        kept.Remove(request);
        if (request.Paid is not { } paid)
            return;
        if (!isDone)
            refund(paid);
        save();
    }
}
