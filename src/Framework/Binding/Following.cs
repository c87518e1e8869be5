namespace Brindlefog.Framework;

/// <summary>Runs something now, and whenever a model tells of one of these properties; of any, where none is named. Long lists have thousands of these.</summary>
sealed class Following<T>(T model, Action<T> mirror, string[] properties) : IOwned where T : IPropertyNotifier
{
    public void Begin()
    {
        model.PropertyChanged += Hear;
        mirror(model);
    }

    public void Dispose() => model.PropertyChanged -= Hear;

    void Hear(object sender, PropertyChange change)
    {
        if (properties.Length == 0 || properties.Contains(change.PropertyName))
            mirror(model);
    }
}
