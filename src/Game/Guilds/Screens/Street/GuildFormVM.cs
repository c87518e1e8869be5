namespace Brindlefog;

/// <summary>What a guild will say of itself, and what that costs.</summary>
public abstract class GuildFormVM : ViewModel
{
    readonly CurrencyData cost;

    protected GuildFormVM(GuildService guilds, CurrencyData cost, Currencies purse, IViews views)
    {
        (Guilds, this.cost, Views) = (guilds, cost, views);
        follow(purse, its => IsTooDear = cost.Diamonds > its.Diamonds);
    }

    public bool IsTooDear { get; private set => setProperty(ref field, value); }

    public string CostText => Stringonicer.MakeFancyCurrencyString(cost, 99);

    protected GuildService Guilds { get; }

    protected IViews Views { get; }

    public override void Close() => Views.NavigateBack(this);

    /// <summary>What was written stays when nothing comes of it. What is paid is asked for until there is an answer.</summary>
    protected async Task Ask(Func<Task<GuildResult>> question, bool isPaid)
    {
        var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(question, Views);
        if (result == GuildResult.Done || (result == GuildResult.Unanswered && isPaid))
            Close();
        Views.Explain(result);
    }
}
