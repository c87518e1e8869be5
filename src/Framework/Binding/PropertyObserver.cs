namespace Brindlefog.Framework;

/// <summary>
/// Runs <c>update</c> at first and whenever one of these properties of the model changes; without names, on every change. Add no
/// fields, because long lists create thousands of these.
/// </summary>
sealed class PropertyObserver<T>(T model, Action<T> update, string[] properties) : IOwned where T : IPropertyNotifier
{
    public void Begin()
    {
        model.PropertyChanged += OnPropertyChanged;
        update(model);
    }

    public void Dispose() => model.PropertyChanged -= OnPropertyChanged;

    void OnPropertyChanged(object sender, PropertyChange change)
    {
        if (properties.Length == 0 || properties.Contains(change.PropertyName))
            update(model);
    }
}
