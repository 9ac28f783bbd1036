namespace Engine;

/// <summary>What can be chosen for a tween, written behind its creation in any order.</summary>
public static class TweenChoices
{
    extension<TTween>(TTween tween) where TTween : Tween
    {
        /// <summary>Waits before the first step; start values are read after the wait.</summary>
        public TTween Delay(float seconds)
        {
            tween.MustNotHaveBegun();
            tween.DelaySeconds = seconds;
            return tween;
        }

        /// <summary>Runs several times, each time from the start; without a number for ever.</summary>
        public TTween Loop(int times = Tween.Endless)
        {
            tween.MustNotHaveBegun();
            tween.Laps = Math.Max(1, times);
            return tween;
        }

        /// <summary>Runs there and back, several times; without a number for ever. Each way takes the tween's full time.</summary>
        public TTween BackAndForth(int times = Tween.Endless)
        {
            tween.MustNotHaveBegun();
            tween.Laps = times >= Tween.Endless / 2 ? Tween.Endless : Math.Max(1, times) * 2;
            tween.GoesBack = true;
            return tween;
        }

        /// <summary>Runs in real time, also while the game stands still.</summary>
        public TTween Unscaled()
        {
            tween.MustNotHaveBegun();
            tween.IsUnscaled = true;
            return tween;
        }

        /// <summary>Belongs to this object: found, killed and completed by it, and dead when it is destroyed.</summary>
        public TTween For(object target)
        {
            tween.Target = target;
            return tween;
        }

        /// <summary>A name under which the tween can be found, killed or completed.</summary>
        public TTween Named(object id)
        {
            tween.Id = id;
            return tween;
        }

        /// <summary>The delay is over and the motion begins.</summary>
        public TTween OnStart(Action action)
        {
            tween.Listen(onStart: action);
            return tween;
        }

        /// <summary>After each step of the motion.</summary>
        public TTween OnStep(Action action)
        {
            tween.Listen(onStep: action);
            return tween;
        }

        /// <summary>Each time a lap ends and another follows.</summary>
        public TTween OnLoop(Action action)
        {
            tween.Listen(onLoop: action);
            return tween;
        }

        /// <summary>The end was reached; not when the tween is killed.</summary>
        public TTween OnComplete(Action action)
        {
            tween.Listen(onComplete: action);
            return tween;
        }

        /// <summary>The tween is over, whether completed, killed or gone with its target.</summary>
        public TTween Finally(Action action)
        {
            tween.Listen(onEnd: action);
            return tween;
        }
    }

    extension<T>(Tween<T> tween)
    {
        /// <summary>How the motion spreads over its time; <see cref="Engine.Ease.OutQuad"/> unless chosen.</summary>
        public Tween<T> Ease(Ease ease)
        {
            tween.Curve = ease;
            return tween;
        }

        /// <summary>The tween's seconds mean units a second (degrees for turns), so that a longer way takes longer.</summary>
        public Tween<T> BySpeed()
        {
            tween.MustNotHaveBegun();
            tween.Speed = tween.Seconds;
            return tween;
        }
    }
}
