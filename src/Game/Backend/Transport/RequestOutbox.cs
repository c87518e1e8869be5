namespace Brindlefog;

/// <summary>Keeps requests in the save until the server has answered them. Refused ones are refunded, and none counts twice.</summary>
/// <param name="unanswered">A part of the save.</param>
/// <param name="save">Called when a paid request is added or answered.</param>
public sealed class RequestOutbox(List<IdempotentRequest> unanswered, PalomirBackend backend, Action<CurrencyData> refund, Action save)
{
    readonly HashSet<IdempotentRequest> sending = [];

    /// <summary>Whether requests have to be sent again.</summary>
    public bool NeedsResend => unanswered.Count > sending.Count;

    /// <returns>If it is <see cref="BaseResponse.IsOutcomeUnknown"/>, the request waits for <see cref="Resend"/>.</returns>
    public Task<T> Send<T>(IdempotentRequest request) where T : BaseResponse, new()
    {
        unanswered.Add(request);
        if (request.Paid is not null)
            save();
        return SendAndSettle<T>(request);
    }

    /// <summary>Sends the unanswered requests again in order, until one remains unanswered.</summary>
    public async Task Resend()
    {
        while (unanswered.Find(request => !sending.Contains(request)) is { } request)
        {
            if ((await SendAndSettle<SecureResponse>(request)).IsOutcomeUnknown)
                return;
        }
    }

    async Task<T> SendAndSettle<T>(IdempotentRequest request) where T : BaseResponse, new()
    {
        sending.Add(request);
        try
        {
            var response = await backend.Send<T>(request);
            if (!response.IsOutcomeUnknown)
                Settle(request, response.IsSuccess || response.IsUnreadable);
            return response;
        }
        finally
        {
            sending.Remove(request);
        }
    }

    /// <summary>Removes and refunds in one step, so that no save contains only half of it.</summary>
    void Settle(IdempotentRequest request, bool wasCarriedOut)
    {
        unanswered.Remove(request);
        if (request.Paid is not { } paid)
            return;
        if (!wasCarriedOut)
            refund(paid);
        save();
    }
}
