namespace Engine;

/// <summary>One option in the open list of a <see cref="DropDown"/>.</summary>
public class DropDownRow : Button
{
    public Label? Caption { get; set; }

    /// <summary>Shown on the option that is chosen.</summary>
    public SceneObject? Mark { get; set; }

    internal void Show(string option, bool isChosen)
    {
        if (Caption is { } caption) caption.Text = option;
        if (Mark is { } mark) mark.Active = isChosen;
    }
}
