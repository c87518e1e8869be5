namespace Brindlefog;

/// <summary>Services of one kind below their title. Hidden if there are none.</summary>
sealed class SDKToggleTitleHelper : Column
{
    public SDKToggleTitleHelper(string title, IEnumerable<SDKToggleHelper.VM> sdkToggles) : base(14)
    {
        Align = Alignment.Stretch;
        Add(new DynamicFont(FontStyle.Description, title));
        foreach (var toggle in sdkToggles)
        {
            var row = new SDKToggleHelper();
            row.Setup(toggle);
            Add(row);
        }
        Active = Children.Count > 1;
    }
}
