using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>The merge board at the start of its tutorial.</summary>
public partial class VerOrozo
{
    /// <summary>The player begins the tutorial with exactly this many tokens.</summary>
    const int TutorialStartTokens = 15;

    /// <summary>Tokens for completing the tutorial.</summary>
    const int TutorialRewardTokens = 5;

    /// <summary>
    /// The pieces that the player knows from the start, and the cells in which they lie, counted from 0. A piece without a cell is only
    /// known.
    /// </summary>
    static readonly (string Id, int Level, int[] Cells)[] tutorialPieces =
    [
        ("box_6", 6, [14]), ("box_1", 1, [32]), ("cleaning_3", 3, [0]), ("well_4", 4, [10]), ("ambulance_2", 2, [20]),
        ("cabinet_2", 2, [30]), ("instruments_6", 6, [40]), ("instruments_1", 1, []), ("instruments_2", 2, [42]), ("eggs", 7, [1]),
        ("eggs", 2, [29]), ("baskets_4", 4, [11]), ("instruments_5", 5, [21]), ("pillow", 2, [31]), ("chicken_5", 5, [2, 4]),
        ("blankets_2", 2, [48]), ("blankets_4", 4, [41]), ("circusvan_1", 1, [9]), ("pump_1", 1, [19]), ("items", 4, [49]),
        ("light", 1, [43]), ("light", 4, [39]), ("paint", 3, [8]),
    ];

    /// <summary>The cells whose pieces can be moved from the start. All others are blocked.</summary>
    static readonly int[] tutorialUnblockedCells = [4, 14];

    /// <summary>
    /// Sets up the tutorial's board in place of the player's pieces, which are lost, and sets the player's tokens to the start amount. Each
    /// call starts over, even after the tutorial is completed.
    /// </summary>
    public SessionHandlerResult initTutorial()
    {
        if (state.getPrivateState().getOneOfCurrencies(CurrencyType.TOKEN) is not { } tokens)
            state.getPrivateState().addElementToCurrencies(tokens = new CurrencyPlayerState().setId(CurrencyType.TOKEN));
        tokens.setAmount(TutorialStartTokens);
        MergeState.setMergeItemsBoard([.. new MergeItemPlayerState?[MAX_BOARD_ITEMS]]);
        foreach (var (id, level, cells) in tutorialPieces)
        {
            updateCreatedItemsList(id, level);
            foreach (var cell in cells)
                Board[cell] = CreateConfiguredPiece(id, level, false).setIsBlocked(!tutorialUnblockedCells.Contains(cell));
        }
        return Done;
    }

    /// <summary>Marks the tutorial as completed and gives its reward of tokens. Refused the second time.</summary>
    public SessionHandlerResult completeTutorial()
    {
        if (MergeState.getMergeTutorial())
            return Refused(MERGE_TUTORIAL_ALREADY_COMPLETED, "Merge tutorial is already completed.");

        AddCurrency(CurrencyType.TOKEN, TutorialRewardTokens);
        MergeState.setMergeTutorial(true);
        return Done;
    }
}
