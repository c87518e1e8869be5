/*
 * Shows one row for each family in a scrolling column, and fills the list again whenever the view
 * model replaces Items, which happens each time it resumes.
 */
namespace Brindlefog;

/// <summary>The tab with the families.</summary>
public sealed partial class ArchiveCollectionUI : View<ArchiveCollectionUI.VM>
{
    public ArchiveCollectionUI()
    {
        var listView = new ListView<ArchiveCollectionItemUI, ArchiveCollectionItemUI.VM>(() => new());
        var scrollArea = new ScrollArea { Content = new Column { Padding = new(0, 0, 24, 24), Children = [listView] } };
        scrollArea.Add(new ScrollBars());
        Padding = new(32, 0, 8, 0);
        Children = [scrollArea];
        Observe(vm => listView.Setup(vm.Items));
    }
}
