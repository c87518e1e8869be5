/*
 * Checks how a drop-down list opens, takes a choice and closes, by pointer and by keyboard. A
 * large node behind the control counts the presses that get through to it, which shows whether the
 * list swallows them. The nested Languages control builds its list in CreateList and keeps the
 * entries in Entries, so that a test can click them once the list has been opened.
 */
namespace Engine.Tests;

public class DropDownTests
{
    [Fact]
    public void The_list_opens_where_there_is_space_and_closes_on_a_choice_a_click_outside_or_Escape()
    {
        using var stage = new TestStage();
        var changes = new List<int>();
        var pressesBehind = 0;
        var nodeBehind = stage.Show(new Node { Size = new(1900, 1000) });
        nodeBehind.Pointer.Down = _ => pressesBehind++;
        var control = stage.Show(new Languages { Options = ["English", "Deutsch", "Русский"], Changed = changes.Add });
        control.SetWithoutNotify(0);

        stage.Click(control);
        Assert.True(control.IsOpen);
        // Y grows upwards, so a smaller Y means that the list opened below the control. Near the
        // bottom edge, at -480, it has to open above.
        Assert.True(control.Entries[1].CanvasPosition.Y < control.CanvasPosition.Y);
        stage.Click(control.Entries[1]);
        Assert.False(control.IsOpen);
        Assert.Equal(("Deutsch", 1), (control.SelectedOption, changes.Single()));

        control.Position = new(0, -480);
        stage.Click(control);
        Assert.True(control.Entries[1].CanvasPosition.Y > control.CanvasPosition.Y);
        stage.Click(new Vector2(100, 900));
        // The click closes the list but must not reach the node behind it. The same click at the
        // end of the test, with the list closed, does reach it.
        Assert.Equal((false, 0), (control.IsOpen, pressesBehind));

        stage.Click(control);
        // Moving to an entry isn't a choice yet: Escape discards it and Index stays 1.
        stage.PressKey(Key.Down);
        stage.SendInput(new KeyDown(Key.Escape));
        // The repeat and the release arrive after the list has closed. They still belong to the
        // press that closed it and must not count as a wish to go back.
        stage.SendInput(new KeyDown(Key.Escape, IsRepeat: true));
        stage.SendInput(new KeyUp(Key.Escape));
        Assert.Equal((false, false, 1), (control.IsOpen, stage.Stage.Keyboard.BackWasReleased, control.Index));
        // Enter opens the list at entry 1. Down and twice Up lead through 2 and 1 to 0, which the
        // last Enter chooses as the second change.
        stage.PressKey(Key.Enter);
        stage.PressKey(Key.Down);
        stage.PressKey(Key.Up);
        stage.PressKey(Key.Up);
        stage.PressKey(Key.Enter);
        Assert.Equal((false, 0, 2), (control.IsOpen, control.Index, changes.Count));
        stage.Click(new Vector2(100, 900));
        Assert.Equal(1, pressesBehind);
    }

    [Fact]
    public void The_list_stays_open_while_the_key_that_opened_it_is_held()
    {
        using var stage = new TestStage();
        var control = stage.Show(new Languages { Options = ["English", "Deutsch"] });
        // Opening and closing once leaves the control ready for the keyboard, so that Enter opens
        // it below.
        stage.Click(control);
        stage.PressKey(Key.Escape);

        // The held key repeats after the list has opened. Taking the repeat for a new press would
        // choose an entry and close the list at once.
        stage.SendInput(new KeyDown(Key.Enter), new KeyDown(Key.Enter, IsRepeat: true));

        Assert.True(control.IsOpen);
    }

    [Fact]
    public void A_double_click_on_an_entry_does_not_press_what_lies_behind_the_list()
    {
        using var stage = new TestStage();
        var pressesBehind = 0;
        var nodeBehind = stage.Show(new Node { Size = new(1900, 1000) });
        nodeBehind.Pointer.Down = _ => pressesBehind++;
        var control = stage.Show(new Languages { Options = ["English", "Deutsch"] });
        stage.Click(control);
        // Taken before the choice, because the list closes with the first click and the second
        // press must hit the same spot.
        var position = control.Entries[1].CanvasCenter;
        stage.Click(position);
        stage.Press(position, clicks: 2);
        Assert.Equal((1, 0), (control.Index, pressesBehind));
    }

    sealed class Languages : DropDown
    {
        public Languages() => Size = new(300, 80);

        public Entry[] Entries { get; private set; } = [];

        /// <summary>
        /// Makes new entries for each list and stores them on the way. Each entry passes its own
        /// index to Select, so the entries must stay in the order of Options.
        /// </summary>
        protected override Node CreateList() =>
            new Column { Children = Entries = [.. Options.Select((_, index) => new Entry { Clicked = () => Select(index) })] };
    }

    sealed class Entry : Button
    {
        public Entry() => Size = new(300, 60);
    }
}
