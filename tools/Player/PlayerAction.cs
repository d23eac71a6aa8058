namespace Player;

enum PlayerActionKind { Move, Merge, Deal, TakeSlot, BuySlot, FollowHand }

/// <summary>One player action.</summary>
/// <param name="From">For a move: the slot that the coins come from, among the open ones.</param>
/// <param name="To">For a move: the target slot.</param>
readonly record struct PlayerAction(PlayerActionKind Kind, int From = -1, int To = -1);
