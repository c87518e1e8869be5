namespace Brindlefog;

/// <summary>Keeps requests in the save until the server has answered them. Refused ones are refunded, and none counts twice.</summary>
/// <param name="kept">A part of the save.</param>
/// <param name="save">Called when a paid request is added or answered.</param>
public sealed class RequestOutbox(List<IdempotentRequest> kept, PalomirBackend backend, Action<CurrencyData> refund, Action save)
{
    readonly HashSet<IdempotentRequest> underWay = [];

    /// <summary>Whether requests have to be sent again.</summary>
    public bool HasUnsent => kept.Count > underWay.Count;

    /// <returns>If it is <see cref="BaseResponse.IsOutcomeUnknown"/>, the request waits for <see cref="Resend"/>.</returns>
    public Task<T> Send<T>(IdempotentRequest request) where T : BaseResponse, new()
    {
        kept.Add(request);
        if (request.Paid is not null)
            save();
        return Ask<T>(request);
    }

    /// <summary>Sends them in order, until the server stops answering.</summary>
    public async Task Resend()
    {
        while (kept.Find(request => !underWay.Contains(request)) is { } next)
        {
            if ((await Ask<SecureResponse>(next)).IsOutcomeUnknown)
                return;
        }
    }

    async Task<T> Ask<T>(IdempotentRequest request) where T : BaseResponse, new()
    {
        underWay.Add(request);
        try
        {
            var answer = await backend.Send<T>(request);
            if (!answer.IsOutcomeUnknown)
                Close(request, answer.IsSuccess || answer.IsUnreadable);
            return answer;
        }
        finally
        {
            underWay.Remove(request);
        }
    }

    /// <summary>Removes and refunds in one step, so that no save contains only half of it.</summary>
    void Close(IdempotentRequest request, bool isDone)
    {
        kept.Remove(request);
        if (request.Paid is not { } paid)
            return;
        if (!isDone)
            refund(paid);
        save();
    }
}
