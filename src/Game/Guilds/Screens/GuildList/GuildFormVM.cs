namespace Brindlefog;

/// <summary>A form for a guild's profile, and the price of submitting it.</summary>
public abstract class GuildFormVM : ViewModel
{
    readonly CurrencyData cost;

    protected GuildFormVM(GuildService guilds, CurrencyData cost, Currencies currencies, IViews views)
    {
        (Guilds, this.cost, Views) = (guilds, cost, views);
        observe(currencies, its => IsTooExpensive = cost.Diamonds > its.Diamonds);
    }

    public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

    public string CostText => Stringonicer.MakeFancyCurrencyString(cost, maxDisplay: int.MaxValue);

    protected GuildService Guilds { get; }

    protected IViews Views { get; }

    public override void Close() => Views.NavigateBack(this);

    /// <summary>After a failure the form stays open. A paid request without a response is sent again, so the form can close.</summary>
    protected async Task Submit(Func<Task<GuildResult>> operation, bool isPaid)
    {
        var change = operation();
        // The wallet may ask first whether to pay with diamonds, and the overlay would cover the question.
        if (!Views.IsTop(this))
            await MainLoop.Current.Until(() => change.IsCompleted || Views.IsTop(this));
        var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => change, Views);
        if (result == GuildResult.Done || (result == GuildResult.Unanswered && isPaid))
            Close();
        Views.ShowMessageIfFailed(result);
    }
}
