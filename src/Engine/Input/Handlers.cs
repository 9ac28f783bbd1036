namespace Engine;

// What a component implements to take part in input. Events go to the foremost object under the pointer and from there
// up to the nearest one with a component that takes them. Where a method answers, false lets the event go on upwards.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>Goes to the object that took the press, wherever the pointer is by now.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>Pressed and released on the same object without a drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>The pointer came onto the object or anything below it in the tree.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerLeave
{
    void OnPointerLeave(PointerEvent e);
}

/// <summary>A press that may become a drag: the moment to stop what still moves.</summary>
public interface IPrepareDrag
{
    void OnPrepareDrag(PointerEvent e);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}

/// <summary>Only objects with a component that takes this can be dragged.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}

/// <summary>Every drag that began ends with this, whatever happened meanwhile.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Something else was dragged here and let go.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent e);
}

public interface IScroll
{
    bool OnScroll(PointerEvent e);
}

/// <summary>Can be the one selected object, which gets the keys.</summary>
public interface ISelectable
{
    void OnSelected();

    void OnDeselected();
}

/// <summary>Enter or Space on the selected object.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>Escape. The foremost component that takes it closes, goes back, or the like.</summary>
public interface ICancel
{
    bool OnCancel();
}

public enum MoveDirection : byte { Left, Up, Right, Down }

/// <summary>An arrow key on the selected object; what nobody takes moves the selection.</summary>
public interface IMove
{
    bool OnMove(MoveDirection direction);
}

/// <summary>A key on the selected object, before it means anything else.</summary>
public interface IKeyDown
{
    bool OnKeyDown(KeyPress key);
}

/// <summary>Text typed while the object is selected, and what an input method shows before it is settled.</summary>
public interface ITextEntry
{
    void OnTextTyped(string text);

    void OnTextComposed(string text, (int Start, int Length) marked);
}
