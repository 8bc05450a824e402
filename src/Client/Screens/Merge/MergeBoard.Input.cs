using Client.PlayerActions;
using Client.Widgets;

namespace Client.Screens;

// Taps and drags on the merge board.
sealed partial class MergeBoard : IHoverHandler, IPressHandler, IClickHandler, IDragStartHandler, IDragEndHandler
{
    /// <summary>The held piece is shown above the fingertip, which would hide it otherwise.</summary>
    static readonly Vector3 heldOffset = new(0, 16, 0);

    /// <summary>The finger or mouse that pressed the board last. Only its taps and drags count.</summary>
    Pointer? pointer;

    /// <summary>The view of the piece that the player is dragging; null if there is none.</summary>
    MergeItemView? heldView;

    /// <summary>The view of the piece under the mouse; null if there is none.</summary>
    MergeItemView? hoveredView;

    /// <summary>The drop target that is shown larger, because the held piece is over it; null if there is none.</summary>
    Node? highlightedTarget;

    /// <summary>The cell where the last press began; null outside of the board.</summary>
    int? pressedCell;

    /// <summary>Lets a piece bounce a little when the mouse comes over it.</summary>
    bool IHoverHandler.OnHover(Vector3? uiPosition)
    {
        var view = uiPosition is { } position ? FindViewIn(FindCellAt(position)) : null;
        if (view != hoveredView && Ui.Pointers.Count == 0) view?.Bounce(0.05f);
        hoveredView = view;
        return view != null;
    }

    /// <summary>Remembers the pressed cell, from which a tap or a drag begins. The piece there bounces.</summary>
    void IPressHandler.OnPress(bool down)
    {
        if (!down || heldView != null) return;
        pointer = Ui.CurrentPointer;
        pressedCell = FindCellAt(pointer!.UiPosition);
        if (FindViewIn(pressedCell) is { } view) view.Bounce(view.IsBlocked ? 0.05f : 0.12f);
    }

    /// <summary>Taps the cell in which the press began.</summary>
    void IClickHandler.OnClick()
    {
        if (Ui.CurrentPointer == pointer) HandleTap(pressedCell);
    }

    /// <summary>Lifts the piece in the pressed cell and selects it. A piece in a cobweb stays where it is.</summary>
    void IDragStartHandler.OnDragStart()
    {
        if (Ui.CurrentPointer != pointer || heldView != null || FindViewIn(pressedCell) is not { IsBlocked: false } view) return;
        heldView = view;
        Tweens.KillOf(view);
        view.Node.SetParent(dragLayer, keepWorld: false);
        view.SetRaised(isRaised: true);
        view.Attraction = default;
        SelectedCell = pressedCell;
    }

    /// <summary>Drops the held piece, if it was this finger that held it.</summary>
    void IDragEndHandler.OnDragEnd(bool isCancelled)
    {
        if (Ui.CurrentPointer == pointer) DropHeldPiece(isCancelled);
    }

    /// <summary>When the board disappears during a drag, the held piece stays in its cell.</summary>
    protected override void OnDisabled() => EndDrag();

    /// <summary>
    /// Selects the piece in the cell; an empty cell ends the selection. If the piece is selected already, a producer makes a piece, and
    /// energy or tokens are collected. Pieces in cobwebs and automatic producers do nothing then.
    /// </summary>
    /// <param name="tappedCell">Null for a tap outside of the board.</param>
    void HandleTap(int? tappedCell)
    {
        if (tappedCell is not { } cell || Board.ElementAtOrDefault(cell) is not { } piece || piece != selectedPiece || piece.getIsBlocked())
            SelectedCell = tappedCell;
        else if (piece.IsCurrency()) CollectCurrency(piece, cell);
        else if (MergeProducers.IsProducer(piece) && !MergeProducers.IsAutomatic(piece)) UseProducer(piece, cell);
    }

    /// <summary>Removes a piece of energy or tokens from the board and gives the player its value, unless the rules refuse.</summary>
    /// <param name="cell">The piece's cell.</param>
    void CollectCurrency(MergeItemPlayerState piece, int cell)
    {
        var (id, level, position, isEnergy) = (piece.getId(), piece.getCurrentLevel(), GetScreenPosition(cell), piece.getId() == "energy");
        if (!PlayerAction.Do(GameRules.Merge, rule => rule.collectCurrency(id, cell), net => net.CollectCurrency(id, cell),
            sound: isEnergy ? "energy_gather" : "", from: position, icons: isEnergy ? [] : [ParticlesUtils.CollectTokenUI])) return;
        // Collected energy mostly replaces energy that would be recharged anyway. No currency changes then, so the icons are sent from
        // here.
        if (isEnergy)
            EventUtils.Send(new CollectEnergyEventMessage(position, PieceInfo.GameData.getOneOfEnergyValue(level)!.getPrice()));
        Refresh();
    }

    /// <summary>
    /// Makes a piece in the free cell that is nearest to the producer, or tells the player that the board is full. If the producer cools
    /// down or its next piece is unknown, only asks the server for the next pieces.
    /// </summary>
    /// <param name="cell">The producer's cell.</param>
    void UseProducer(MergeItemPlayerState piece, int cell)
    {
        if (MergeProducers.GetRemainingCooldown(piece) > 0 || !MergeProducers.IsNextPieceKnown(piece))
        {
            MergeProducers.RequestNextPieces(piece);
            return;
        }
        var targetCell = FindFreeCellNear(cell);
        // At its last use, the producer leaves its own cell to the piece.
        if (targetCell == null && MergeProducers.LeavesCellAfterUse(piece)) targetCell = cell;
        if (targetCell == null) ReportFull();
        else Produce(piece, cell, targetCell.Value);
    }

    /// <summary>
    /// Lets a producer make a piece, which flies from the producer to the target cell. If the player has too little energy, the screen that
    /// offers more opens. Then refreshes the board.
    /// </summary>
    /// <param name="cell">The producer's cell.</param>
    /// <param name="targetCell">A free cell, or the producer's own at its last use.</param>
    void Produce(MergeItemPlayerState piece, int cell, int targetCell)
    {
        FlyNextPieceFrom(targetCell, GetScreenPosition(cell));
        if (MergeProducers.Produce(piece, cell, targetCell, GetScreenPosition(cell))) FindViewIn(cell)?.Bounce(0.3f);
        Refresh();
    }

    /// <summary>
    /// Lets each producer that needs no tap make one piece, if it is ready and one of the eight cells around it is free. Called after each
    /// change of the save, and each second.
    /// </summary>
    void RunAutomaticProducers()
    {
        for (var cell = 0; cell < Board.Count; cell++)
            if (Board[cell] is { } piece && piece != heldView?.Piece && MergeProducers.IsAutomatic(piece)
                && MergeProducers.GetRemainingCooldown(piece) <= 0 && MergeProducers.IsNextPieceKnown(piece)
                && FindFreeCellNear(cell) is { } targetCell && GetCellDistance(cell, targetCell) == 1)
                Produce(piece, cell, targetCell);
    }

    /// <summary>Finds the nearest free cell. At equal distance, the leftmost cell comes first, then the topmost.</summary>
    /// <returns>Null when the board is full.</returns>
    static int? FindFreeCellNear(int cell) =>
        Enumerable.Range(0, Board.Count).Where(freeCell => Board[freeCell] == null)
            .OrderBy(freeCell => (GetCellDistance(cell, freeCell), freeCell % Columns, freeCell / Columns)).Cast<int?>().FirstOrDefault();

    /// <summary>The distance between two cells of the board, in cells. A diagonal step counts as one.</summary>
    static int GetCellDistance(int first, int second) =>
        Math.Max(Math.Abs(first % Columns - second % Columns), Math.Abs(first / Columns - second / Columns));

    /// <summary>
    /// Moves the held piece with the finger. Pieces that can be merged with it tremble when it comes near, and a drop target under it
    /// grows.
    /// </summary>
    void ContinueDrag()
    {
        if (heldView == null) return;
        const float AttractionDistance = 180;
        var position = dragLayer.ToLocal(pointer!.UiPosition) with { Z = 0 };
        heldView.DragTo(position + heldOffset);
        var (hoveredCell, canMerge) = (FindCellAt(pointer.UiPosition), heldView.Piece.CanMerge());
        foreach (var (piece, view) in views)
        {
            if (view == heldView) continue;
            var offset = position - view.Node.LocalPosition;
            var attraction = canMerge && piece.IsSameAs(heldView.Piece) ? Math.Clamp(1 - offset.Length() / AttractionDistance, 0, 1) : 0;
            view.Attraction = (view.Cell == hoveredCell ? attraction : attraction * 0.8f, offset);
        }
        HighlightTarget(FindDropTarget(heldView.Piece));
    }

    /// <summary>The button or customer under the finger that would take this piece; null if there is none.</summary>
    Node? FindDropTarget(MergeItemPlayerState piece) =>
        DropTargets.FirstOrDefault(target => target.Key.Exists() && pointer!.HoveredNode?.IsInside(target.Key) == true
            && target.Value.Accepts?.Invoke(piece) != false).Key;

    /// <summary>Enlarges the button or customer that would take the held piece. Null ends the highlight.</summary>
    void HighlightTarget(Node? target)
    {
        if (target == highlightedTarget) return;
        if (highlightedTarget.Exists()) highlightedTarget!.ScaleTo(Vector3.One, 0.12f);
        highlightedTarget = target;
        highlightedTarget?.ScaleTo(new(1.1f), 0.12f);
    }

    /// <summary>
    /// Ends the drag. The piece goes to the drop target or the cell under the finger, or back to its own cell. Refreshes the board.
    /// </summary>
    /// <param name="isCancelled">True if the piece only goes back.</param>
    void DropHeldPiece(bool isCancelled)
    {
        if (heldView == null) return;
        var (view, target, cell) = (heldView, FindDropTarget(heldView.Piece), FindCellAt(pointer!.UiPosition));
        if (isCancelled) (target, cell) = (null, null);
        EndDrag();
        if (target != null) DropTargets[target].Drop(view.Cell);
        else if (cell is { } targetCell && targetCell != view.Cell) MergeOrMove(view, targetCell);
        Refresh();
        // A piece that has not gone elsewhere returns to its cell.
        if (views.ContainsValue(view)) view.SlideTo(GetCellCenter(view.Cell));
    }

    /// <summary>
    /// Ends the drag without changing the save: the highlight and the trembling pieces return to normal. The view of the held piece stays
    /// where the finger was, until the caller moves it back to its cell.
    /// </summary>
    void EndDrag()
    {
        if (heldView == null) return;
        if (heldView.Exists())
        {
            heldView.Node.SetParent(pieceLayer, keepWorld: false);
            heldView.SetRaised(isRaised: false);
        }
        heldView = null;
        HighlightTarget(null);
        foreach (var view in views.Values) view.Attraction = default;
    }

    /// <summary>
    /// Lets go of a piece over another cell. Merges it with an equal piece there. Otherwise moves it, and a different piece that lies there
    /// takes its old cell. Does nothing if a different piece in a cobweb lies there, or an equal one of the highest level.
    /// </summary>
    void MergeOrMove(MergeItemView view, int targetCell)
    {
        var (piece, startCell, targetPiece) = (view.Piece, view.Cell, Board[targetCell]);
        if (targetPiece?.IsSameAs(piece) == true)
        {
            if (piece.CanMerge()) Merge(piece, startCell, targetPiece, targetCell);
        }
        else if (targetPiece?.getIsBlocked() != true)
            PlayerAction.Do(GameRules.Merge, rule => rule.moveItem(piece.getId(), targetPiece?.getId(), startCell, targetCell),
                net => net.MoveItem(piece.getId(), targetPiece?.getId(), startCell, targetCell));
    }

    /// <summary>
    /// Merges two equal pieces, even if the target is in a cobweb. The new piece of the next level lies in the target's cell, and nothing
    /// is selected any more. Nothing changes if the rules refuse.
    /// </summary>
    void Merge(MergeItemPlayerState piece, int startCell, MergeItemPlayerState targetPiece, int targetCell)
    {
        var id = piece.getId();
        if (!PlayerAction.Do(GameRules.Merge, rule => rule.mergeItems(id, startCell, targetCell),
            net => net.MergeItems(id, startCell, targetCell),
            sound: $"merge_{(id == "energy" ? "energy" : id == "token" ? "tokens" : "items")}_{piece.getCurrentLevel()}")) return;
        mergedCell = targetCell;
        MergeEffects.ShowMerge(effectLayer, GetCellCenter(targetCell), piece.getCurrentLevel());
        if (targetPiece.getIsBlocked()) MergeEffects.ShowTornCobweb(effectLayer, GetCellCenter(targetCell));
        // The pieces around it bounce a little.
        foreach (var neighbor in views.Values)
            if (GetCellDistance(neighbor.Cell, targetCell) == 1) neighbor.Bounce(0.09f);
        // In tutorials, the guide asks for a single tap on the new piece.
        SelectedCell = AppModel.IsTutorialZoo ? targetCell : null;
    }

    /// <summary>The view of the piece in this cell; null if the cell is empty or outside of the board.</summary>
    MergeItemView? FindViewIn(int? cell) => cell is { } index && Board.ElementAtOrDefault(index) is { } piece
        ? views.GetValueOrDefault(piece) : null;

    /// <summary>The cell at a position of the screen; null outside of the board.</summary>
    int? FindCellAt(Vector3 screenPosition)
    {
        var position = Node.ToLocal(screenPosition);
        var (x, y) =
            ((int)MathF.Floor((position.X + Width / 2) / CellSize), (int)MathF.Floor((Height / 2 + GridOffsetY - position.Y) / CellSize));
        return x is >= 0 and < Columns && y is >= 0 and < Rows ? x + y * Columns : null;
    }
}
